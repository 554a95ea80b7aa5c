import { filter, firstValueFrom, fromEvent } from 'rxjs';

/** Resolves as soon as the app is visible. Wait for this before showing a message that the user must not miss. */
export async function appOnView(): Promise<void> {
  if (!document.hidden) return;
  await firstValueFrom(fromEvent(document, 'visibilitychange').pipe(filter(() => !document.hidden)));
}
