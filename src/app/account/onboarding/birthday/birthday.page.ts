/*
 * Asks for the birthday in three inputs and saves it as one text with the year first. Each input
 * event stores the text in the date signal and lets afterChange decide on the error mark, the
 * focus and the button. On submit the whole date is checked again, then the age, and only a date
 * that passes both is saved before the confirmation page opens.
 */
import { Component, type ElementRef, inject, signal, viewChildren } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ageOn } from 'app/core/analytics/user-properties';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { OnboardingService } from '../onboarding.service';
import { StepComponent } from '../step.component';
import { type BirthdayField, afterChange, constructDateString, wrongField } from './birthday';

/**
 * An age of exactly 18 passes, because submit refuses only ages below this.
 */
const legalAge = 18;

@TrackViewEnter('CreateUserBirthdayPage')
@Component({
  selector: 'birthday-page',
  imports: [SharedModule, StepComponent],
  template: `
    <onboarding-step
      [heading]="'CREATE_USER.birthdayTitle' | translate"
      [text]="'CREATE_USER.birthdaySubtitle' | translate"
      [progress]="0.65"
      [button]="'COMMON.next' | translate | titleCase"
      [disabled]="notReady()"
      (next)="submit()"
    >
      <div class="date">
        @for (field of fields; track field.name) {
          <input
            #input
            type="tel"
            [autocomplete]="'bday-' + field.name"
            [placeholder]="('CREATE_USER.birthday.' + field.name | translate).toUpperCase()"
            [attr.aria-label]="'CREATE_USER.birthday.' + field.name | translate"
            [attr.aria-invalid]="errorInput() === field.name"
            [maxLength]="field.length"
            [value]="date()[field.name]"
            (input)="onInputChange(input.value, field.name)"
            (keydown.enter)="next($index)"
          />
        }
      </div>
    </onboarding-step>
  `,
  styleUrl: './birthday.page.scss',
})
export class CreateUserBirthdayPage {
  private readonly onboarding = inject(OnboardingService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  /**
   * In the same order as `fields`, so an index into one also fits the other.
   */
  private readonly inputs = viewChildren<ElementRef<HTMLInputElement>>('input');

  protected readonly fields: { name: BirthdayField; length: number }[] = [
    { name: 'day', length: 2 },
    { name: 'month', length: 2 },
    { name: 'year', length: 4 },
  ];
  protected readonly date = signal({ day: '', month: '', year: '' });
  protected readonly errorInput = signal<BirthdayField | null>(null);
  protected readonly notReady = signal(true);

  protected ionViewDidEnter(): void {
    this.focus(0);
  }

  /**
   * Enter moves on where typing alone does not: a month of "1" keeps the focus, since 10 to 12 may
   * follow. On the year, index 2, there is no input 3 and nothing happens.
   */
  protected next(index: number): void {
    this.focus(index + 1);
  }

  protected onInputChange(value: string, field: BirthdayField): void {
    this.date.update((date) => ({ ...date, [field]: value }));
    // Must run after the update above, so that afterChange judges the new text. Without a wrong
    // field, the mark of an earlier error is cleared.
    const { wrong, focus, isReady } = afterChange(field, this.date());
    this.errorInput.set(wrong ?? null);
    if (isReady !== undefined) this.notReady.set(!isReady);
    if (focus) this.focus(this.fields.findIndex(({ name }) => name === focus));
  }

  protected submit(): void {
    // The button can still be enabled for a date that is no longer complete: if the year 1990 is
    // cut to "199", afterChange returns an empty object and notReady stays false. This check then
    // marks the year and stops.
    const wrong = wrongField(this.date());
    this.errorInput.set(wrong);
    if (wrong) return;
    const dob = constructDateString(this.date());
    if (ageOn(new Date(), dob) < legalAge) {
      void this.feedback.showToast(translate('CREATE_USER.birthday.tooYoung'), { duration: 2000 });
      return;
    }
    this.onboarding.saveAnswers({ dob });
    void this.navigation.navigateForward('create-user/confirmation');
  }

  private focus(index: number): void {
    this.inputs().at(index)?.nativeElement.focus();
  }
}
