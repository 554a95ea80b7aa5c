import { Component, input, linkedSignal } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import { SleekLoaderComponent } from 'app/shared/states/sleek-loader.component';

/** The content of a slide: a picture with a short text on it. The button around this component handles the tap. */
@Component({
  selector: 'image-button-card',
  imports: [SharedModule, SleekLoaderComponent],
  template: `
    @if (!hasPicture()) {
      @defer (on viewport) {
        @defer (on timer(400ms)) {
          <sleek-loader />
        }
      } @placeholder {
        <div class="loader"></div>
      }
    }
    @if (image() !== undefined) {
      <img-fade [src]="image()" fallback="assets/image/city/all.jpg" (deferLoad)="hasPicture.set(true)" />
    }
    <div class="text">
      <strong>{{ title() }}</strong>
      @if (subtitle()) {
        <span>{{ subtitle() }}</span>
      }
    </div>
    @if (showNewBadge()) {
      <div class="new"><ion-icon name="notifications" aria-hidden="true" /> {{ 'COMMON.new' | translate }}</div>
    }
  `,
  styleUrl: './image-button-card.component.scss',
})
export class ImageButtonCardComponent {
  /** The picture's address. Undefined while it is unknown, null if the card has no picture of its own. */
  readonly image = input<string | null>();
  readonly title = input<string | null>();
  readonly subtitle = input<string | null>();
  readonly showNewBadge = input<boolean>();

  protected readonly hasPicture = linkedSignal({ source: this.image, computation: () => false });
}
