import { Component } from '@angular/core';
import { SharedModule } from '../shared.module';

/** A page's title in large, first in its content. The toolbar takes it over once it has scrolled away. */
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
