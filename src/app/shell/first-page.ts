import { NavigationEnd, NavigationError, type Router } from '@angular/router';
import { waitFor } from 'app/api/retries';
import { translate } from 'app/core/language/texts';
import { reloadReason } from 'app/core/utils/reload-reason';
import { EMPTY, Observable, from, lastValueFrom, switchMap, takeWhile } from 'rxjs';

/**
 * Opens the app's first page again each time its code fails to load: until then, the user sees only the logo. Resolves
 * once a page has opened.
 */
export async function retryFirstPage(router: Router): Promise<void> {
  const open = (url: string) => router.navigateByUrl(url, { replaceUrl: true }).catch(() => undefined);
  const retry = (failure: NavigationError) =>
    from(readObstacle(failure)).pipe(switchMap((obstacle) => (obstacle ? offerReload(obstacle) : open(failure.url))));
  const retries$ = router.events.pipe(
    takeWhile((event) => !(event instanceof NavigationEnd), true),
    // If the app opens another page in the meantime, for example from a link, this cancels the retry.
    switchMap((event) => (event instanceof NavigationError ? retry(event) : EMPTY)),
  );
  await lastValueFrom(retries$, { defaultValue: undefined });
}

/** Waits 2 s. Returns a message for the user if only a reload can open the page, else null. */
async function readObstacle({ url, error }: NavigationError): Promise<string | null> {
  // The router has changed the address to "/". Restore it, so that a reload opens the right page.
  history.replaceState(history.state, '', url);
  const [reason] = await Promise.all([reloadReason(error), waitFor(2000)]);
  return reason && translate(`ALERT.${reason}.message`);
}

/** Shows a message and a button below the logo. The code for alerts can't be loaded at this moment either. */
const offerReload = (message: string) =>
  new Observable<never>(() => {
    const button = document.createElement('ion-button');
    button.textContent = translate('ALERT.reload');
    button.onclick = () => location.reload();
    const offer = document.createElement('div');
    offer.className = 'reload-offer';
    offer.role = 'alert';
    offer.append(message, button);
    document.body.append(offer);
    return () => offer.remove();
  });
