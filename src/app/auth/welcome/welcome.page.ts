import { Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRouterLink } from '@ionic/angular/ion-router-link';
import { UpdatePromptService } from 'app/core/utils/update-prompt.service';

/** Where a signed-out user starts; the ways to sign in are still to come. */
@Component({
  selector: 'app-welcome',
  imports: [IonButton, IonContent, IonRouterLink, RouterLink],
  template: `
    <ion-content class="cover" [scrollY]="false">
      <div class="cover-look">
        <div class="cover-brand">
          <img src="assets/logo/logo-illustration.png" alt="" />
          <h1>ZELK TROVANE</h1>
        </div>
        <ion-button class="cover-button" shape="round" routerLink="/tabs" routerDirection="root"
          >Look around</ion-button
        >
      </div>
    </ion-content>
  `,
})
export class WelcomePage {
  constructor() {
    const updatePrompt = inject(UpdatePromptService);
    setTimeout(() => void updatePrompt.checkAppCurrentVersion(), 1500);
  }
}
