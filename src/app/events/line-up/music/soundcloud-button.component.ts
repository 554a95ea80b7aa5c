import { Component, booleanAttribute, inject, input } from '@angular/core';
import { mdiSoundcloud } from '@mdi/js';
import { LinksService } from 'app/core/utils/links.service';
import { MusicButton } from './music-button.component';

@Component({
  selector: 'soundcloud-btn',
  imports: [MusicButton],
  template: `
    <music-button
      name="Soundcloud"
      provider="Soundcloud"
      [icon]="icon"
      [text]="noText() ? null : 'Soundcloud'"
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
  private readonly links = inject(LinksService);

  readonly appUrl = input<string | null>();
  readonly url = input<string | null>();
  readonly noText = input(false, { transform: booleanAttribute });

  protected readonly icon = mdiSoundcloud;

  protected open(): void {
    const url = this.url();
    void this.links.openUrl(url || this.appUrl()!, !url);
  }
}
