import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ApiService } from 'app/api/api.service';
import { venuePageQuery } from 'app/api/documents/venues';
import type { Entity } from 'app/api/models/entity';
import { UtilsService } from 'app/core/utils/utils.service';
import { SharedModule } from 'app/shared/shared.module';
import { EntityFeaturesListComponent } from 'app/venue/pieces/features-list.component';
import { IsAwardWinningVenuePipe } from 'app/venue/pieces/is-award-winning-venue.pipe';
import { ToolbarColorDirective } from 'app/venue/pieces/toolbar-color.directive';
import { ZelkVerifiedReviewComponent } from 'app/venue/pieces/verified-review.component';
import { forkJoin } from 'rxjs';

/** Winner, short-listed and runner-up of this year; the winner of last year. */
const names = ['the-blue-room', 'the-paper-lantern', 'otter-thistle', 'salt-ember'];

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
  private readonly api = inject(ApiService);
  protected readonly utils = inject(UtilsService);

  protected readonly venues = toSignal(
    forkJoin(
      names.map((name) => this.api.runQuery<Entity>(venuePageQuery, { id: `venue-${name}` }, 'getEntity', true)),
    ),
  ) as () => Entity[] | undefined;

  protected readonly withoutPicture = { title: 'The back garden', description: 'Ask at the bar.' };
}
