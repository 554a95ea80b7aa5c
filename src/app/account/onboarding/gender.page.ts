/*
 * Offers the genders as buttons and goes on by itself after a choice, without a button for the
 * next step. A tap marks the option at once and starts a short timer, and only when that runs out
 * is the answer saved and the birthday page opened. Leaving the page or tapping again cancels the
 * timer, so a cancelled choice is not saved either.
 */
import { Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { genders } from 'app/auth/genders';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { OnboardingService } from './onboarding.service';
import { StepComponent } from './step.component';

@TrackViewEnter('CreateUserGenderPage')
@Component({
  selector: 'gender-page',
  imports: [SharedModule, StepComponent],
  template: `
    <onboarding-step
      [heading]="'CREATE_USER.genderTitle' | translate"
      [text]="'CREATE_USER.genderSubtitle' | translate"
      [progress]="0.55"
    >
      @for (option of options; track option.code) {
        <button type="button" [attr.aria-pressed]="gender() === option.code" (click)="selectGender(option.code)">
          {{ 'CREATE_USER.form.genders.' + option.label | translate }}
        </button>
      }
    </onboarding-step>
  `,
  styleUrl: './gender.page.scss',
})
export class CreateUserGenderPage {
  private readonly onboarding = inject(OnboardingService);
  private readonly navigation = inject(NavController);

  protected readonly options = genders;
  protected readonly gender = signal<string | null>(null);

  private leadsOn?: ReturnType<typeof setTimeout>;

  /** If the user goes back right after choosing, the next step must not open. */
  protected ionViewWillLeave(): void {
    clearTimeout(this.leadsOn);
  }

  /** Shows the choice for a moment before the next step opens. */
  protected selectGender(gender: string): void {
    this.gender.set(gender);
    // A second tap within 250 ms replaces the first: only the later gender is saved, and the next
    // page opens once. On the first tap there is no timer yet, and clearTimeout ignores undefined.
    clearTimeout(this.leadsOn);
    this.leadsOn = setTimeout(() => {
      this.onboarding.saveAnswers({ gender });
      void this.navigation.navigateForward('create-user/birthday');
    }, 250);
  }
}
