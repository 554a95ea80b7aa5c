import { Component, input } from '@angular/core';
import { SharedModule } from './shared.module';

/** Stands for a page that is still to be built. */
@Component({
  selector: 'plain-page',
  imports: [SharedModule],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button /></ion-buttons>
        <ion-title>{{ title() }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="centered-look">
        <ion-icon name="sparkles-outline" aria-hidden="true" />
        <p>Opening soon</p>
      </div>
    </ion-content>
  `,
})
export class PlainPage {
  readonly title = input<string>();
}
