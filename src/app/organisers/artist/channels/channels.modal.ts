/*
 * Shows a row for each service that channelsOf finds for the artist, and opens the artist's link
 * when a row is tapped. The rows are tracked by name, which works because channelsOf gives each
 * service a name of its own.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Artist } from 'app/api/models/artist';
import { MusicLinksService } from 'app/events/line-up/music/music-links.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { channelsOf } from './channels';

/** Lists the music and video services that the artist is on, such as Spotify or YouTube. */
@Component({
  selector: 'channels-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header [title]="'ARTIST.channels' | translate | titleCase" />
    <ion-list lines="none">
      @for (channel of channels(); track channel.name) {
        <ion-item button [detail]="false" (click)="music.open(channel.name, channel)">
          <ion-icon slot="start" [icon]="channel.icon" [style.--service]="channel.colour" aria-hidden="true" />
          <ion-label>{{ channel.name }}</ion-label>
        </ion-item>
      }
    </ion-list>
  `,
  styles: `
    :host {
      overflow-y: auto;
      justify-content: flex-start;
    }

    ion-item {
      --min-height: 56px;

      font-weight: 600;
    }

    ion-icon {
      color: var(--service);
      font-size: 30px;
    }

    @media (prefers-color-scheme: dark) {
      ion-icon {
        color: oklch(from var(--service) max(l, 0.62) c h);
      }
    }
  `,
})
export class ChannelsModalComponent {
  /**
   * Not private, because the template calls it. A channel can be passed as the link itself, since
   * Channel extends MusicLink.
   */
  protected readonly music = inject(MusicLinksService);

  readonly artist = input.required<Artist>();

  /**
   * Computed from the artist, so the rows keep the order of channelsOf and are built again only if
   * the input changes.
   */
  protected readonly channels = computed(() => channelsOf(this.artist()));
}
