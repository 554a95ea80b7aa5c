import { Component, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** The venues and promoters that the user follows. */
@Component({
  selector: 'subscriptions',
  imports: [SharedModule],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>{{ type() | titleCase }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class SubscriptionsPage {
  /** The word of the address that is the page's title. */
  readonly type = input('following');
}
