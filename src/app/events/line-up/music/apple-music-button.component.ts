import { Component, booleanAttribute, inject, input } from '@angular/core';
import { mdiApple } from '@mdi/js';
import { LinksService } from 'app/core/utils/links.service';
import { MusicButton } from './music-button.component';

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
  private readonly links = inject(LinksService);

  readonly appUrl = input<string | null>();
  readonly url = input<string | null>();
  readonly noText = input(false, { transform: booleanAttribute });

  protected readonly icon = mdiApple;

  protected open(): void {
    const url = this.url();
    void this.links.openUrl(url || this.appUrl()!, !url);
  }
}
