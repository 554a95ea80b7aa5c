import { Component, ElementRef, afterNextRender, computed, inject, input, linkedSignal } from '@angular/core';
import type { TicketOption } from 'app/api/models/event-tickets';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from 'app/shared/shared.module';
import type { ChosenOptionGroup } from '../ticket-choice';

/**
 * Lets an attendee choose an option in each group. The user can close it only after that. The result is the groups.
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
      // A role means that the user closes the modal. When the app opens another page, the modal closes as usual.
      const modal = host.closest('ion-modal');
      if (modal) modal.canDismiss = async (_answer, role) => !role;
    });
  }

  /** Whether two options are the same. An earlier choice may be a copy of the option. */
  protected isSameOption(option: TicketOption, other?: TicketOption | null): boolean {
    return option === other || (option.title === other?.title && option.description === other?.description);
  }

  protected choose(chosenGroup: ChosenOptionGroup, selectedChoice: TicketOption): void {
    this.groups.update((groups) =>
      groups.map((group) => (group === chosenGroup ? { ...group, selectedChoice } : group)),
    );
  }
}
