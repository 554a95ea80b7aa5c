import { Component, inject } from '@angular/core';
import { AuthService } from 'app/auth/auth.service';
import { CategoriesService } from 'app/location/categories.service';
import { CitiesService } from 'app/location/cities.service';
import { StoreService } from '../store/store.service';

declare global {
  /** The shared state, to look at and to change from a development build's console. */
  var appStore: StoreService | undefined;
}

/** The frame in which every page appears; lives as long as the app. */
@Component({
  selector: 'app-root',
  // eslint-disable-next-line @angular-eslint/prefer-standalone -- the module that boots the app declares it
  standalone: false,
  template: `
    <ion-app>
      <ion-router-outlet />
    </ion-app>
  `,
})
export class AppComponent {
  constructor() {
    if (DEVELOPMENT_TOOLS) globalThis.appStore = inject(StoreService);
    void inject(AuthService).init();
    void inject(CategoriesService).getCategories();
    void inject(CitiesService).getCities();
  }
}
