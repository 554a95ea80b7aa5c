/*
 * Shows a number of people with a button to lower it and one to raise it. Both buttons go through
 * `change`, which writes to the two-way `people` model, so the parent gets the new number at once.
 * At the maximum, the plus button stays clickable and emits `tooMany` instead, which lets the
 * parent respond.
 */
import { Component, input, model, output } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import { PeoplePipe } from '../people.pipe';

/** The party size, with large buttons to change it. */
@Component({
  selector: 'party-size',
  imports: [SharedModule, PeoplePipe],
  template: `
    <div class="row" role="group" [attr.aria-label]="title()">
      <div>
        <span class="question">
          {{ title() }}
          @if (most(); as most) {
            <small>{{ 'MODALS.BOOKING.max' | translate: { people: most | people } }}</small>
          }
        </span>
        <span class="answer" aria-live="polite">{{ people() | people }}</span>
      </div>
      <div class="steps">
        <button
          type="button"
          [attr.aria-label]="'BOOKING.oneLess' | translate"
          [class.spent]="people() <= least()"
          (click)="change(-1)"
        >
          <ion-icon name="remove" aria-hidden="true" />
        </button>
        <button
          type="button"
          [attr.aria-label]="'BOOKING.oneMore' | translate"
          [class.spent]="isFull()"
          (click)="change(1)"
        >
          <ion-icon name="add" aria-hidden="true" />
        </button>
      </div>
    </div>
  `,
  styleUrls: ['../../shared/buttons/steps.scss', './party-size.component.scss'],
})
export class PartySize {
  readonly people = model.required<number>();
  readonly title = input.required<string>();
  readonly least = input(1);
  /**
   * Null, undefined and 0 all mean that there is no maximum.
   */
  readonly most = input<number | null>();
  readonly disabled = input(false);

  /** Emits when the user tries to exceed the maximum. */
  readonly tooMany = output();

  protected isFull(): boolean {
    // `>=` also covers a number that is already too high: with 8 people and a maximum of 6, plus
    // emits `tooMany` and minus still leads to 7.
    return !!this.most() && this.people() >= this.most()!;
  }

  protected change(by: 1 | -1): void {
    // The template only styles the buttons as spent and never disables them, so this check is what
    // stops a click.
    if (this.disabled()) return;
    // Going below `least` is ignored silently: with 2 people and a minimum of 2, minus sets max(1,
    // 2) = 2, and the model emits nothing for an equal value.
    if (by > 0 && this.isFull()) this.tooMany.emit();
    else this.people.set(Math.max(this.people() + by, this.least()));
  }
}
