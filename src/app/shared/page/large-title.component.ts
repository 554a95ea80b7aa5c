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
  styles: `
    /* It begins where the rows do: the toolbar has 4 px of its own. */
    ion-title {
      padding-inline: max(12px, 50% - 320px);
      font-size: min(2.125rem, 11vw); /* "Jou aanbiedinge" fits, also as large text */
    }
  `,
})
export class LargeTitle {}
