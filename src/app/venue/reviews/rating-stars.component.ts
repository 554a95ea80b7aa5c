/*
 * Draws five star buttons that display a rating or, if not readonly, let the user choose one. A
 * press stores the number of the star in the two-way rating and also emits it, so a parent can
 * bind the model or just listen to the event. For screen readers, the host is one described image
 * when readonly, and a group otherwise.
 */
import { Component, computed, input, model, output } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { SharedModule } from 'app/shared/shared.module';

/** A rating in stars, to read or to enter. */
@Component({
  selector: 'rating-stars',
  imports: [SharedModule],
  template: `
    @for (star of [1, 2, 3, 4, 5]; track star) {
      @let lit = (rating() ?? 0) >= star;
      <button
        type="button"
        [disabled]="readonly()"
        [attr.aria-label]="'REVIEW.ofFive' | translate: { score: star }"
        [attr.aria-pressed]="rating() === star"
        (click)="score(star)"
      >
        <ion-icon
          [name]="lit ? 'star' : 'star-outline'"
          [color]="lit ? 'secondary' : 'medium'"
          [size]="size()"
          aria-hidden="true"
        />
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: space-between;
      margin: 0 calc(-1 * var(--zelk-space-2));
    }

    button {
      display: flex;
      padding: var(--zelk-space-2);
    }

    /* The limit makes five stars fit on the narrowest phone, even with large text. */
    ion-icon {
      width: min(1em, 40px);
      height: min(1em, 40px);
    }
  `,
  host: {
    '[attr.role]': 'readonly() ? "img" : "group"',
    '[attr.aria-label]': 'description()',
  },
})
export class RatingStarsComponent {
  /** The aspect that is rated, such as "Service". Screen readers announce it. */
  readonly label = input.required<string>();
  /**
   * Null and undefined light no star. A fraction lights only the full stars: 3.7 lights three,
   * because it is less than 4.
   */
  readonly rating = model<number | null>();
  readonly readonly = input(true);
  readonly size = input('large');

  readonly onScored = output<number>();

  protected readonly description = computed(
    () => `${this.label()}: ${translate('REVIEW.ofFive', { score: this.rating() || 0 })}`,
  );

  protected score(star: number): void {
    this.rating.set(star);
    // This emits even if the same star is pressed again, whereas the model only reports a changed
    // value.
    this.onScored.emit(star);
  }
}
