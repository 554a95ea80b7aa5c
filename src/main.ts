import { enableProdMode } from '@angular/core';
import { platformBrowser } from '@angular/platform-browser';
import { guestCredentials } from 'app/api/guest-credentials';
import { hasSession } from 'app/api/session';
import { signInClient } from 'app/api/sign-in';
import { hideSplashScreen } from 'app/core/device/splash-screen';
import { setIcons } from 'app/core/icons';
import { setModals } from 'app/core/modals';
import { StoreService } from 'app/core/store/store.service';
import type { UtilsService } from 'app/core/utils/utils.service';
import { AppModule } from 'app/shell/app.module';
import { modals } from 'app/shell/modals';
import { environment } from 'environments/environment';

declare global {
  /**
   * For the console of development builds: `utils` has the functions that screens call, `store` the data that they
   * show.
   */
  var utils: UtilsService | undefined;
  var store: StoreService | undefined;
  /** Opens a link as if another app had handed it over or, if `scanned`, as if it came from a scanned code. */
  var openLink: ((address: string, scanned?: boolean) => Promise<void>) | undefined;
}

setIcons();
setModals(modals);
if (environment.production) enableProdMode();

/** In development builds `?user=ann` in the address signs a demo user in first. */
const demoUser =
  DEVELOPMENT_TOOLS && location.search.includes('user=')
    ? import('app/auth/demo-user').then(({ signInDemoUser }) => signInDemoUser())
    : Promise.resolve();

demoUser
  .catch((error: unknown) => console.error(error))
  .then(() => {
    // The first list needs these. If the connection is lost now, they are requested again when needed.
    guestCredentials().catch(() => undefined);
    if (hasSession()) signInClient().catch(() => undefined);
    return platformBrowser().bootstrapModule(AppModule);
  })
  .then(({ injector }) => {
    if (!DEVELOPMENT_TOOLS) return;
    globalThis.store = injector.get(StoreService);
    globalThis.openLink = async (address, scanned) =>
      scanned
        ? injector
            .get((await import('app/notifications/links/router.service')).RouterService)
            .consumeDynamicLink(address, true)
        : injector.get((await import('app/shell/incoming-links.service')).IncomingLinksService).open(address);
    void import('app/core/utils/utils.service').then((m) => (globalThis.utils = injector.get(m.UtilsService)));
  })
  .catch((error: unknown) => {
    console.error(error);
    // Otherwise the splash screen would stay forever.
    return hideSplashScreen();
  });
