/*
 * Draws one venue as a card with its first picture, its logo, its title and a shortened summary.
 * The label for an open venue sits inside the picture block, so a venue without a picture shows no
 * label even while it is open.
 */
import { Component, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { SharedModule } from 'app/shared/shared.module';
import { IsOpenPipe } from 'app/venue/hours/is-open.pipe';

/** A venue in the row of cards below the map. */
@Component({
  selector: 'map-card',
  imports: [SharedModule, IsOpenPipe],
  template: `
    @if (place().images?.[0]; as image) {
      <div class="picture">
        <img-fade [src]="image | s3Img: 'entities' : 250" skipIO />
        @if (place() | isOpen) {
          <span class="open">{{ 'COMMON.open' | translate | titleCase }}</span>
        }
      </div>
    }
    <div class="text">
      <h3>
        @if (place().logo; as logo) {
          <img [src]="logo | s3Img: 'logo' : 80" alt="" />
        }
        <span>{{ place().title }}</span>
      </h3>
      <p class="muted">{{ place().summary | truncate: [50] }}</p>
    </div>
  `,
  styleUrl: './map-card.component.scss',
})
export class MapCard {
  /**
   * Required, because the template reads its properties without checking for a missing venue.
   */
  readonly place = input.required<Entity>();
}
