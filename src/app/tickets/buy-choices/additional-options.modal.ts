import { Component, ElementRef, afterNextRender, computed, inject, input, linkedSignal } from '@angular/core';
import type { TicketOption } from 'app/api/models/event-tickets';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from 'app/shared/shared.module';
import type { ChosenOptionGroup } from '../ticket-choice';

/**
 * Lets the buyer choose one option in each group for an attendee. The buyer can't dismiss the modal before that. The
 * result is the groups with the chosen options.
 */
@Component({
  selector: 'zelk-additional-options-select',
  imports: [SharedModule],
  templateUrl: './additional-options.modal.html',
  styleUrl: './additional-options.modal.scss',
})
export class AdditionalOptionsSelectComponent {
  declare readonly answer: ChosenOptionGroup[];

  protected readonly feedback = inject(FeedbackService);

  readonly variationName = input.required<string>();
  readonly additionalOptions = input.required<ChosenOptionGroup[]>();

  protected readonly groups = linkedSignal(() => this.additionalOptions().filter(({ options }) => options?.length));
  protected readonly isAllChosen = computed(() => this.groups().every(({ selectedChoice }) => selectedChoice));

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => {
      // Ionic passes a `role` only if the user dismisses the modal, for example by a swipe. Prevent that, but let the
      // app close the modal.
      const modal = host.closest('ion-modal');
      if (modal) modal.canDismiss = async (_answer, role) => !role;
    });
  }

  /**
   * Whether two options are the same. Compares their texts, because an option that was chosen earlier may be a copy.
   */
  protected isSameOption(option: TicketOption, other?: TicketOption | null): boolean {
    return option === other || (option.title === other?.title && option.description === other?.description);
  }

  protected choose(chosenGroup: ChosenOptionGroup, selectedChoice: TicketOption): void {
    this.groups.update((groups) =>
      groups.map((group) => (group === chosenGroup ? { ...group, selectedChoice } : group)),
    );
  }
}
