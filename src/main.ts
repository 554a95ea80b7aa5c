import { enableProdMode } from '@angular/core';
import { platformBrowser } from '@angular/platform-browser';
import { configureBackend } from 'app/api/configure-backend';
import { setIconPath } from 'app/core/icons';
import { setModals } from 'app/core/modals';
import { StoreService } from 'app/core/store/store.service';
import type { UtilsService } from 'app/core/utils/utils.service';
import { AppModule } from 'app/shell/app.module';
import { modals } from 'app/shell/modals';
import { environment } from 'environments/environment';

declare global {
  /** In development builds, for calling from the console what screens call, and to read and change what they show. */
  var utils: UtilsService | undefined;
  var store: StoreService | undefined;
}

configureBackend();
setIconPath();
setModals(modals);
if (environment.production) enableProdMode();
if (DEVELOPMENT_TOOLS) {
  const { signInDemoUser } = await import('app/auth/demo-user');
  await signInDemoUser().catch((error: unknown) => console.error(error));
}

platformBrowser()
  .bootstrapModule(AppModule)
  .then(({ injector }) => {
    if (!DEVELOPMENT_TOOLS) return;
    globalThis.store = injector.get(StoreService);
    void import('app/core/utils/utils.service').then((m) => (globalThis.utils = injector.get(m.UtilsService)));
  })
  .catch((error: unknown) => console.error(error));
