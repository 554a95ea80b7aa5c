import { Component, booleanAttribute, input, output } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** The look that all first steps share. `ion-buttons` inside go to the start of the top, all else below the text. */
@Component({
  selector: 'onboarding-step',
  imports: [SharedModule],
  templateUrl: './step.component.html',
  styleUrl: './step.component.scss',
  host: { class: 'ion-page' },
})
export class StepComponent {
  readonly heading = input.required<string>();
  readonly text = input<string>();
  /** How far the user has come, from 0 to 1. */
  readonly progress = input<number>();
  /** The label of the button that leads on, where there is one. */
  readonly button = input<string | null>();
  readonly disabled = input(false);
  readonly busy = input(false);
  /** Places the button and the progress below the content. */
  readonly below = input(false, { transform: booleanAttribute });

  readonly next = output();
}
