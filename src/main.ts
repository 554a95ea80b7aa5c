import { enableProdMode } from '@angular/core';
import { platformBrowser } from '@angular/platform-browser';
import { configureBackend } from 'app/api/configure-backend';
import { setIconPath } from 'app/core/icons';
import { AppModule } from 'app/core/shell/app.module';
import { UtilsService } from 'app/core/utils/utils.service';
import { environment } from 'environments/environment';

declare global {
  /** In development builds, for calling from the console what screens call. */
  var utils: UtilsService | undefined;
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
    if (DEVELOPMENT_TOOLS) globalThis.utils = injector.get(UtilsService);
  })
  .catch((error: unknown) => console.error(error));
