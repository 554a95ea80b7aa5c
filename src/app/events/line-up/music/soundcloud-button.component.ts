/*
 * Shows a SoundCloud button in the service's orange and opens the artist's page on a tap.
 * `MusicButton` draws it and reports the tap to the analytics under `provider`, which is spelled
 * differently from the visible name.
 */
import { Component, booleanAttribute, inject, input } from '@angular/core';
import { mdiSoundcloud } from '@mdi/js';
import { MusicButton } from './music-button.component';
import { MusicLinksService } from './music-links.service';

@Component({
  selector: 'soundcloud-btn',
  imports: [MusicButton],
  template: `
    <music-button
      name="SoundCloud"
      provider="Soundcloud"
      [icon]="icon"
      [text]="noText() ? null : 'SoundCloud'"
      (open)="open()"
    />
  `,
  styles: `
    :host {
      --service: #ff7700;
    }
  `,
})
export class SoundcloudButton {
  private readonly music = inject(MusicLinksService);

  readonly appUrl = input<string | null>();
  readonly url = input<string | null>();
  readonly noText = input(false, { transform: booleanAttribute });

  protected readonly icon = mdiSoundcloud;

  protected open(): void {
    // Opens the web page if there is one, otherwise tries the app.
    void this.music.openPage('SoundCloud', { appUrl: this.appUrl(), url: this.url() });
  }
}
