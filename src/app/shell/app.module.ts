/*
 * Puts the app together: the root component, the routes, Ionic's settings and the classes that
 * handle navigation and errors. Angular calls both initializers without waiting for the first
 * before the second, and creates `AppComponent` once both are done. Their order in the list
 * therefore doesn't let one rely on the other's result.
 */
import { ErrorHandler, NgModule, provideAppInitializer } from '@angular/core';
import { BrowserModule } from '@angular/platform-browser';
import { RouteReuseStrategy, RouterModule } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { NavController } from '@ionic/angular/nav-controller';
import { bringSessionBack } from 'app/auth/session-copy';
import { CoreModule } from 'app/core/core.module';
import { isAndroid, isNative, isWebKit } from 'app/core/device/platform';
import { loadFirstTexts } from 'app/core/language/load-texts';
import { AppErrorHandler } from 'app/core/logging/app-error-handler';
import { AppComponent } from './app.component';
import { HistoryNavController } from './history-nav-controller';
import { rootRoutes } from './root-routes';
import { RootUiModule } from './root-ui.module';
import { provideScreenKit } from './screen-kit';

/**
 * `bindToComponentInputs` fills a page's inputs from route parameters, query parameters and route
 * data of the same name, so renaming one side breaks the link. Code that injects `NavController`
 * gets `HistoryNavController`, as it is provided under that token.
 */
@NgModule({
  declarations: [AppComponent],
  imports: [BrowserModule, CoreModule, RootUiModule, RouterModule.forRoot(rootRoutes, { bindToComponentInputs: true })],
  providers: [
    provideScreenKit({
      useSetInputAPI: true,
      mode: isAndroid ? 'md' : 'ios',
      backButtonText: '',
      // Browsers on iPhones have their own swipe, which can't be turned off.
      swipeBackEnabled: isNative || !isWebKit,
      // Ionic itself detects only real phones, not those simulated by `?device=android`.
      hardwareBackButton: isNative,
      spinner: 'crescent',
      loadingSpinner: 'crescent',
      refreshingSpinner: 'crescent',
      infiniteLoadingSpinner: 'crescent',
    }),
    { provide: NavController, useClass: HistoryNavController },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    { provide: ErrorHandler, useClass: AppErrorHandler },
    provideAppInitializer(bringSessionBack),
    provideAppInitializer(loadFirstTexts),
  ],
  bootstrap: [AppComponent],
})
export class AppModule {}
