/*
 * Shows a Spotify button in one of three forms, full text, name or icon, and opens the artist's
 * page on a tap through `MusicLinksService`.
 */
import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { mdiSpotify } from '@mdi/js';
import { translate } from 'app/core/language/texts';
import { MusicButton } from './music-button.component';
import { MusicLinksService } from './music-links.service';

@Component({
  selector: 'spotify-btn',
  imports: [MusicButton],
  template: `<music-button name="Spotify" provider="Spotify" [icon]="icon" [text]="text()" (open)="openSpotify()" />`,
  styles: `
    :host {
      --service: #1db954;
    }
  `,
})
export class SpotifyButton {
  private readonly music = inject(MusicLinksService);

  readonly appUrl = input<string | null>();
  readonly url = input<string | null>();
  readonly noText = input(false, { transform: booleanAttribute });
  /** Shows "Listen On Spotify" instead of "Spotify". Takes precedence over `noText`. */
  readonly fullText = input(false, { transform: booleanAttribute });

  protected readonly icon = mdiSpotify;
  /**
   * If both `fullText` and `noText` are set, the full text is shown. Null makes `MusicButton` show
   * only its icon.
   */
  protected readonly text = computed(() => {
    if (this.fullText()) return translate('TIMELINE.listenOnSpotify');
    return this.noText() ? null : 'Spotify';
  });

  protected openSpotify(): void {
    // Uses `open`, not `openPage` like the other services' buttons, so an installed app comes
    // before the web page.
    void this.music.open('Spotify', { appUrl: this.appUrl(), url: this.url() });
  }
}
