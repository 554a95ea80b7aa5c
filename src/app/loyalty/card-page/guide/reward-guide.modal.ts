import { Component, input } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** Explains a feature of loyalty cards with a picture and a text. */
@Component({
  selector: 'reward-guide-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header [title]="options().title" />
    <ion-content>
      <div class="centered-look">
        <img [src]="options().image | placeholderImg" alt="" />
        <h1>{{ options().title }}</h1>
        <p>{{ options().content }}</p>
      </div>
    </ion-content>
  `,
  styles: `
    img {
      height: 200px;
      object-fit: contain;
    }

    h1 {
      margin: 0;
      color: var(--ion-text-color);
      font-size: var(--zelk-title);
      font-weight: 700;
    }

    p {
      max-width: 26rem;
      line-height: 1.5;
      white-space: pre-line;
      text-wrap: pretty;
    }
  `,
})
export class RewardGuideModalComponent {
  /** Line breaks in `content` are kept; `image` is the name of an illustration. */
  readonly options = input.required<{ title: string; content: string; image: string }>();
}
