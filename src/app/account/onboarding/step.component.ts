import { Component, booleanAttribute, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { AuthService } from 'app/auth/auth.service';
import { SharedModule } from 'app/shared/shared.module';

/**
 * The layout that all steps of the onboarding share. A user who has signed in with the wrong account can sign out here.
 */
@Component({
  selector: 'onboarding-step',
  imports: [SharedModule],
  templateUrl: './step.component.html',
  styleUrl: './step.component.scss',
  host: { class: 'ion-page' },
})
export class StepComponent {
  protected readonly auth = inject(AuthService);
  protected readonly isAuthed = toSignal(this.auth.authed);

  readonly heading = input.required<string>();
  readonly text = input<string>();
  /** The part of the onboarding that the user has completed, from 0 to 1. */
  readonly progress = input<number>();
  /** The label of the button to the next step. Without a label, there is no button. */
  readonly button = input<string | null>();
  readonly disabled = input(false);
  readonly busy = input(false);
  /** Whether the button and the progress bar are placed below the content. */
  readonly below = input(false, { transform: booleanAttribute });

  readonly next = output();
}
