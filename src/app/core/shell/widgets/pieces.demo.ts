/*
 * Brings small venue components, a pipe and a directive together in one external template, fed
 * with the list of venues that the parent binds. The host has `display: contents`, so it makes no
 * box of its own and the template's top-level elements take part directly in the parent's layout.
 */
import { Component, inject, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { UtilsService } from 'app/core/utils/utils.service';
import { SharedModule } from 'app/shared/shared.module';
import { EntityFeaturesListComponent } from 'app/venue/pieces/features-list.component';
import { IsAwardWinningVenuePipe } from 'app/venue/pieces/is-award-winning-venue.pipe';
import { ToolbarColorDirective } from 'app/venue/pieces/toolbar-color.directive';
import { ZelkVerifiedReviewComponent } from 'app/venue/pieces/verified-review.component';

@Component({
  selector: 'pieces-demo',
  imports: [
    SharedModule,
    EntityFeaturesListComponent,
    IsAwardWinningVenuePipe,
    ToolbarColorDirective,
    ZelkVerifiedReviewComponent,
  ],
  templateUrl: './pieces.demo.html',
  styles: `
    :host {
      display: contents;
    }

    entity-features-list {
      margin: 0 calc(-1 * var(--zelk-space-4));
    }

    ion-title {
      color: #fff;
    }

    .awards {
      display: grid;
      grid-template-columns: repeat(4, 1fr);
      gap: var(--zelk-space-2);
      align-items: end;
      text-align: center;
    }

    img {
      display: block;
      width: 100%;
    }
  `,
})
export class PiecesDemo {
  protected readonly utils = inject(UtilsService);

  /**
   * Optional, so it reads as undefined until a parent binds a list.
   */
  readonly venues = input<Entity[]>();

  protected readonly withoutPicture = { title: 'The back garden', description: 'Ask at the bar.' };
}
