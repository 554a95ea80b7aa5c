import { filter, firstValueFrom, fromEvent } from 'rxjs';

/** Ends as soon as the user looks at the app: what is told meanwhile would be missed. */
export async function appOnView(): Promise<void> {
  if (!document.hidden) return;
  await firstValueFrom(fromEvent(document, 'visibilitychange').pipe(filter(() => !document.hidden)));
}
