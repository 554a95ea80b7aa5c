import { Component, input } from '@angular/core';
import { SharedModule } from './shared.module';

/** Stands for a page that is still to be built. */
@Component({
  selector: 'plain-page',
  imports: [SharedModule],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/tabs/tabs/discover" /></ion-buttons>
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
  styles: `
    /* A tab has the others for a way out. */
    :host-context(ion-tabs) ion-back-button {
      display: none;
    }
  `,
})
export class PlainPage {
  readonly title = input<string>();
}
