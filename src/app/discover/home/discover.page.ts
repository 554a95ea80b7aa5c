import { Component, afterRenderEffect, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import type { City } from 'app/api/models/city';
import { firstContentShown } from 'app/core/first-content';
import { injectLater } from 'app/core/inject-later';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { chooseCity } from 'app/location/chosen-city';
import { CitiesService } from 'app/location/cities.service';
import { cityToShow } from 'app/location/city-to-show';
import { isAroundMe } from 'app/location/city.model';
import { SearchBarComponent, SearchBarEvent } from 'app/search/search-bar/search-bar.component';
import { SharedModule } from 'app/shared/shared.module';

/** The home tab; so far it shows the cities that the app covers. */
@Component({
  selector: 'app-discover',
  imports: [SharedModule, SearchBarComponent],
  templateUrl: './discover.page.html',
  styleUrl: './discover.page.scss',
})
export class DiscoverPage {
  private readonly store = inject(StoreService);
  private readonly navigation = inject(NavController);
  protected readonly feedback = inject(FeedbackService);
  private readonly updatePrompt = injectLater(() =>
    import('app/core/utils/update-prompt.service').then((m) => m.UpdatePromptService),
  );

  protected readonly cities = slot(this.store.list$('cities'));
  protected readonly city = toSignal(cityToShow(this.store));

  protected readonly place = computed(() => (isAroundMe(this.city()) ? 'Around me' : this.city()?.title));

  constructor() {
    void inject(CitiesService).getCities();
    afterRenderEffect(() => {
      if (this.cities()) firstContentShown();
    });
    // Without a connection, the next start checks.
    setTimeout(() => this.checkVersion().catch(() => undefined), 1000);
  }

  private async checkVersion(): Promise<void> {
    await (await this.updatePrompt()).checkAppCurrentVersion();
  }

  protected openCity(city: City): void {
    chooseCity(this.store, city, city);
    void this.navigation.navigateForward(['tabs', 'tabs', 'places']);
  }

  protected onSearchEvent(event: SearchBarEvent): void {
    if (event === SearchBarEvent.SEARCH) {
      void this.feedback.openModal('search', { type: 'ENTITY' }, 'large-overlay-full-modal');
    }
    if (event === SearchBarEvent.QRCODE) void this.navigation.navigateForward('qr-scan');
  }
}
