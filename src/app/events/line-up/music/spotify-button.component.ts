import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { mdiSpotify } from '@mdi/js';
import { LinksService } from 'app/core/utils/links.service';
import { MusicButton } from './music-button.component';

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
  private readonly links = inject(LinksService);

  readonly appUrl = input<string | null>();
  readonly url = input<string | null>();
  readonly noText = input(false, { transform: booleanAttribute });
  /** Even with `noText`. */
  readonly fullText = input(false, { transform: booleanAttribute });

  protected readonly icon = mdiSpotify;
  protected readonly text = computed(() => (this.fullText() ? 'Listen On Spotify' : this.noText() ? null : 'Spotify'));

  protected async openSpotify(): Promise<void> {
    const [appUrl, url] = [this.appUrl(), this.url()];
    if (appUrl && (await this.links.canOpenUrl(appUrl))) await this.links.openUrl(appUrl, true);
    else if (url) await (appUrl ? this.links.openUrl(url) : this.links.openBrowser(url));
  }
}
