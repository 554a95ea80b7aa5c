/*
 * Shows a button for each of three services if the artist has an app link or a web link for it.
 * `noText` affects only the Spotify button, as the other two are always icons. If the artist has
 * no web page on the other services, Spotify gets its full text.
 */
import { Component, booleanAttribute, input } from '@angular/core';
import type { Artist } from 'app/api/models/artist';
import { AppleMusicButton } from './apple-music-button.component';
import { SoundcloudButton } from './soundcloud-button.component';
import { SpotifyButton } from './spotify-button.component';

/** A button for each service with the artist's music, followed by the content of this element. */
@Component({
  selector: 'artist-music',
  imports: [AppleMusicButton, SoundcloudButton, SpotifyButton],
  template: `
    @let artist = this.artist();
    @if (artist.spotifyAppUri || artist.spotifyUrl) {
      @let isOnly = !artist.soundcloudUrl && !artist.appleMusicUrl;
      <spotify-btn [appUrl]="artist.spotifyAppUri" [url]="artist.spotifyUrl" [noText]="noText()" [fullText]="isOnly" />
    }
    @if (artist.soundcloudAppUri || artist.soundcloudUrl) {
      <soundcloud-btn [appUrl]="artist.soundcloudAppUri" [url]="artist.soundcloudUrl" noText />
    }
    @if (artist.appleMusicAppUri || artist.appleMusicUrl) {
      <apple-music-btn [appUrl]="artist.appleMusicAppUri" [url]="artist.appleMusicUrl" noText />
    }
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--zelk-space-2);
    }

    :host(:empty) {
      display: none;
    }
  `,
})
export class ArtistMusic {
  /**
   * If the artist has no links and no content is projected, the host stays empty, and
   * `:host(:empty)` takes it out of the layout.
   */
  readonly artist = input.required<Artist>();
  /** Shows only icons, unless Spotify is the only service. */
  readonly noText = input(false, { transform: booleanAttribute });
}
