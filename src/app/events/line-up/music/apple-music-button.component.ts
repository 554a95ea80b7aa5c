/*
 * Shows an Apple Music button and opens the artist's page on a tap. `MusicButton` draws it with
 * the colours set here: black, or white with black pressed content in dark mode.
 */
import { Component, booleanAttribute, inject, input } from '@angular/core';
import { mdiApple } from '@mdi/js';
import { MusicButton } from './music-button.component';
import { MusicLinksService } from './music-links.service';

@Component({
  selector: 'apple-music-btn',
  imports: [MusicButton],
  template: `
    <music-button
      name="Apple Music"
      provider="Apple"
      [icon]="icon"
      [text]="noText() ? null : 'Apple Music'"
      (open)="open()"
    />
  `,
  styles: `
    :host {
      --service: #000;
    }

    @media (prefers-color-scheme: dark) {
      :host {
        --service: #fff;
        --on-service: #000;
      }
    }
  `,
})
export class AppleMusicButton {
  private readonly music = inject(MusicLinksService);

  readonly appUrl = input<string | null>();
  readonly url = input<string | null>();
  readonly noText = input(false, { transform: booleanAttribute });

  protected readonly icon = mdiApple;

  protected open(): void {
    // `openPage` prefers the web page, even if the app is installed; `appUrl` matters only without
    // one.
    void this.music.openPage('Apple Music', { appUrl: this.appUrl(), url: this.url() });
  }
}
