import { enableProdMode } from '@angular/core';
import { platformBrowser } from '@angular/platform-browser';
import { configureBackend } from 'app/api/configure-backend';
import { setIconPath } from 'app/core/icons';
import { AppModule } from 'app/core/shell/app.module';
import { environment } from 'environments/environment';

configureBackend();
setIconPath();
if (environment.production) enableProdMode();
if (DEVELOPMENT_TOOLS) {
  const { signInDemoUser } = await import('app/auth/demo-user');
  await signInDemoUser().catch((error: unknown) => console.error(error));
}

platformBrowser()
  .bootstrapModule(AppModule)
  .catch((error: unknown) => console.error(error));
