import { Component, computed, input } from '@angular/core';
import type { Timeslot } from 'app/api/models/timeline';
import { pictureAddress } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';

/** The round picture at the start of a slot's row. A slot without a picture shows an icon. */
@Component({
  selector: 'slot-picture',
  imports: [SharedModule],
  template: `
    @if (address()) {
      <img-fade [src]="address()" [fallback]="fallback()" />
    } @else {
      <ion-icon name="person" aria-hidden="true" />
    }
  `,
  styles: `
    :host {
      display: grid;
      flex: none;
      place-items: center;
      overflow: hidden;
      width: 48px;
      height: 48px;
      border-radius: 50%;
      background: color-mix(in srgb, var(--ion-text-color) 6%, transparent);
      color: var(--zelk-muted);
      font-size: 22px;
    }
  `,
})
export class SlotPicture {
  readonly item = input.required<Timeslot>();
  /** The picture to show if the slot's own picture can't be loaded. */
  readonly fallback = input.required<string>();

  protected readonly address = computed(() => slotPicture(this.item(), 100));
}

/** The URL of a slot's picture. Pictures of artists are in their own folder, all others in the venues' folder. */
export function slotPicture({ image, artistId }: Timeslot, size: number): string | null {
  return pictureAddress(image, artistId ? 'artist' : 'entities', size);
}
