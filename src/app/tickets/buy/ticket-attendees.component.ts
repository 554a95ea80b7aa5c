/*
 * Renders one row for each name in the ticket type's `userNames`: a name field and, if the type
 * has options to choose, a button for them. The component changes nothing itself. It emits the new
 * list of names or the index of an attendee, and shows other names or options only when the `type`
 * input brings them.
 */
import { Component, computed, input, output } from '@angular/core';
import { hideKeyboard } from 'app/core/device/keyboard';
import { SharedModule } from 'app/shared/shared.module';
import { type TicketTypeWithChoice, groupsToChoose, hasChosenAll } from '../ticket-choice';

/** Lists the attendees for one ticket type, with their names and options. */
@Component({
  selector: 'ticket-attendees',
  imports: [SharedModule],
  template: `
    @for (name of type().userNames; track $index) {
      @let place = $index + 1;
      @let isChosen = hasChosenAll(type().userAdditionalOptions?.[$index]);
      <div class="attendee">
        <ion-icon name="person" aria-hidden="true" />
        <ion-input
          autocapitalize="words"
          autocomplete="off"
          enterkeyhint="done"
          [attr.aria-label]="'TICKETS.attendeeName' | translate: { number: place }"
          [placeholder]="'TICKETS.attendeeName' | translate: { number: place }"
          [value]="name"
          (keydown.enter)="hideKeyboard()"
          (ionInput)="rename($index, $event.detail.value ?? '')"
        />
        @if (hasOptions()) {
          <ion-button
            size="small"
            [color]="isChosen ? 'light' : 'dark'"
            [attr.aria-label]="
              (isChosen ? 'TICKETS.optionsChosen' : 'TICKETS.optionsToChoose') | translate: { number: place }
            "
            (click)="openAdditionalOptions.emit($index)"
          >
            <ion-icon slot="start" [name]="isChosen ? 'checkmark' : 'list'" aria-hidden="true" />
            {{ 'TICKETS.options' | translate }}
          </ion-button>
        }
      </div>
    }
  `,
  styleUrls: ['./field.scss', './ticket-attendees.component.scss'],
})
export class TicketAttendees {
  readonly type = input.required<TicketTypeWithChoice>();

  readonly renameAttendees = output<string[]>();
  /**
   * Emits the index of the attendee, counted from 0, while the labels in the template count from
   * 1.
   */
  readonly openAdditionalOptions = output<number>();

  protected readonly hasChosenAll = hasChosenAll;
  protected readonly hideKeyboard = hideKeyboard;
  /**
   * False also if `groupsToChoose` returns an empty list; the rows then have no button for
   * options.
   */
  protected readonly hasOptions = computed(() => !!groupsToChoose(this.type()).length);

  protected rename(place: number, name: string): void {
    // `with` copies the array, so the list in the input stays unchanged. For ['Ann', '', 'Cleo'],
    // place 1 and 'Ben', this emits ['Ann', 'Ben', 'Cleo'].
    this.renameAttendees.emit(this.type().userNames.with(place, name));
  }
}
