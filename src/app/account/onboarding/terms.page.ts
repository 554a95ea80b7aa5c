/*
 * Shows the links to the legal documents and a checkbox, and finishes the onboarding once the box
 * is checked. The button calls `next`, which stores the answers and leaves the creation of the
 * record and the navigation to `OnboardingService`. `loading` marks the button as busy in the
 * meantime and blocks further calls.
 */
import { Component, inject, signal } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { helpPage } from 'app/core/utils/help-site';
import { LinksService } from 'app/core/utils/links.service';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { OnboardingService } from './onboarding.service';
import { StepComponent } from './step.component';

/** The last step of the onboarding: asks the user to accept the terms, and creates the user's record. */
@TrackViewEnter('CreateUserTermsPage')
@Component({
  selector: 'accept-ts-and-cs-page',
  imports: [SharedModule, StepComponent],
  template: `
    <onboarding-step
      [heading]="'CREATE_USER.TERMS.title' | translate"
      [progress]="0.66"
      [button]="'CREATE_USER.TERMS.button' | translate"
      [busy]="loading()"
      below
      (next)="next()"
    >
      <p class="links">
        <button type="button" (click)="openPage('docs/terms-of-service')">
          {{ 'SETTINGS_LIST.links.terms' | translate }}
        </button>
        |
        <button type="button" (click)="openPage('docs/privacy-policy')">
          {{ 'SETTINGS_LIST.links.privacy' | translate }}
        </button>
      </p>
      <ion-checkbox
        justify="space-between"
        [checked]="termsChecked()"
        (ionChange)="termsChecked.set($event.detail.checked)"
        >{{ 'CREATE_USER.TERMS.accept' | translate }}</ion-checkbox
      >
    </onboarding-step>
  `,
  styleUrl: './terms.page.scss',
})
export class CreateUserTermsPage {
  private readonly onboarding = inject(OnboardingService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);

  protected readonly termsChecked = signal(false);
  protected readonly loading = signal(false);

  protected async next(): Promise<void> {
    if (this.loading()) return;
    // The button isn't disabled while the box is unchecked. A tap then shows a toast that explains
    // what is missing, and nothing is stored or sent.
    if (!this.termsChecked()) {
      return this.feedback.showToast(translate('TOAST.SIGNUP.termsRequired'), { duration: 2000 });
    }
    this.loading.set(true);
    const answers = { termsSigned: true, inMailingList: false };
    // Replaces the stored answers as a whole, unlike `saveAnswers` in `OnboardingService`, which
    // merges new answers into them.
    this.store.setObject('sign-up-data', answers);
    // `finish` also resolves when the record couldn't be created, and then the user is still on
    // this page. Resetting the flag in `finally` lets them try again, even after an unexpected
    // error.
    await this.onboarding.finish(answers).finally(() => this.loading.set(false));
  }

  protected openPage(path: string): void {
    void this.links.openBrowser(helpPage(path));
  }
}
