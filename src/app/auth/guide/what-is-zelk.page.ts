import { Component, type OnDestroy, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';

/** Welcomes a new user; its photographs and further slides are still to come. */
@Component({
  selector: 'app-what-is-zelk',
  imports: [IonButton, IonContent],
  template: `
    <ion-content class="cover" [scrollY]="false">
      <div class="cover-look">
        <p class="cover-title">Welcome, Zododu! Your adventure <strong>starts now</strong>.</p>
        <ion-button class="cover-button" shape="round" (click)="skip()">Continue</ion-button>
      </div>
    </ion-content>
  `,
})
export class WhatIsZelkPage implements OnDestroy {
  private readonly navigation = inject(NavController);
  private readonly store = inject(StoreService);

  ngOnDestroy(): void {
    void preferences.set('main-guide-shown', new Date().toISOString());
  }

  protected skip(): void {
    const next = this.store.getKey('authenticated') ? 'tabs/tabs/discover' : 'welcome';
    void this.navigation.navigateRoot(next, { animated: true, animationDirection: 'forward' });
  }
}
