import { filter, firstValueFrom, fromEvent } from 'rxjs';

/** Resolves as soon as the app is visible. The user would miss a message that is shown before. */
export async function appOnView(): Promise<void> {
  if (!document.hidden) return;
  await firstValueFrom(fromEvent(document, 'visibilitychange').pipe(filter(() => !document.hidden)));
}
