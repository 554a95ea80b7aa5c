import { Component, ElementRef, afterNextRender, computed, inject, input, linkedSignal } from '@angular/core';
import type { TicketOption } from 'app/api/models/event-tickets';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from 'app/shared/shared.module';
import type { ChosenOptionGroup } from '../ticket-choice';

/** What one attendee takes of each option group; closes with the groups, each with its choice, and not before. */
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
      // Only the user's ways out come with a role. When the app leads elsewhere, it closes like any other.
      const modal = host.closest('ion-modal');
      if (modal) modal.canDismiss = async (_answer, role) => !role;
    });
  }

  /** An earlier choice may have come back as a copy. */
  protected isSameOption(option: TicketOption, other?: TicketOption | null): boolean {
    return option === other || (option.title === other?.title && option.description === other?.description);
  }

  protected choose(chosenGroup: ChosenOptionGroup, selectedChoice: TicketOption): void {
    this.groups.update((groups) =>
      groups.map((group) => (group === chosenGroup ? { ...group, selectedChoice } : group)),
    );
  }
}
