import { enableProdMode } from '@angular/core';
import { platformBrowser } from '@angular/platform-browser';
import { configureBackend } from 'app/api/configure-backend';
import { setIconPath } from 'app/core/icons';
import { AppModule } from 'app/core/shell/app.module';
import { StoreService } from 'app/core/store/store.service';
import { UtilsService } from 'app/core/utils/utils.service';
import { environment } from 'environments/environment';

declare global {
  /** In development builds, for calling from the console what screens call, and to read and change what they show. */
  var utils: UtilsService | undefined;
  var store: StoreService | undefined;
}

configureBackend();
setIconPath();
if (environment.production) enableProdMode();
if (DEVELOPMENT_TOOLS) {
  const { signInDemoUser } = await import('app/auth/demo-user');
  await signInDemoUser().catch((error: unknown) => console.error(error));
}

platformBrowser()
  .bootstrapModule(AppModule)
  .then(({ injector }) => {
    if (!DEVELOPMENT_TOOLS) return;
    globalThis.utils = injector.get(UtilsService);
    globalThis.store = injector.get(StoreService);
  })
  .catch((error: unknown) => console.error(error));
