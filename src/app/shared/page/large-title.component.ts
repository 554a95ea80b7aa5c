import { Component } from '@angular/core';
import { SharedModule } from '../shared.module';

/**
 * The large title at the top of a page's content. The toolbar shows the title once this one has been scrolled away.
 */
@Component({
  selector: 'large-title',
  imports: [SharedModule],
  template: `
    <ion-header collapse="condense">
      <ion-toolbar>
        <ion-title size="large"><ng-content /></ion-title>
      </ion-toolbar>
    </ion-header>
  `,
})
export class LargeTitle {}
