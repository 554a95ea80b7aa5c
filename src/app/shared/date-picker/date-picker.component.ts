import { Component, input, model, output } from '@angular/core';
import type { DatetimeCustomEvent } from '@ionic/angular';
import { language } from 'app/core/language/texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import { SharedModule } from '../shared.module';

/** A small modal for picking a day or a time. `value`, `min` and `max` are local times such as "2026-05-06T19:30". */
@Component({
  selector: 'date-picker',
  imports: [SharedModule],
  template: `
    <ion-modal
      class="datetime-modal"
      [attr.aria-label]="(presentation() === 'date' ? 'EVENTS.chooseDate' : 'EVENTS.chooseTime') | translate"
      [isOpen]="isOpen()"
      (didDismiss)="isOpen.set(false)"
    >
      <ng-template>
        <div class="ion-page">
          <ion-datetime
            #picker
            size="cover"
            [class.ion-focusable]="presentation() === 'date'"
            [locale]="language()"
            [presentation]="presentation()"
            [min]="min()"
            [max]="max() ?? lastDay"
            [minuteValues]="minuteValues()"
            [value]="value()"
            (ionChange)="onChange($event)"
          >
            <!-- Replaces Ionic's buttons, which can't be styled: on Android, large text would be cut off. -->
            <ion-buttons slot="buttons">
              <ion-button (click)="picker.cancel(true)">{{ 'COMMON.cancel' | translate }}</ion-button>
              <ion-button (click)="picker.confirm(true)">{{ 'COMMON.done' | translate }}</ion-button>
            </ion-buttons>
          </ion-datetime>
        </div>
      </ng-template>
    </ion-modal>
  `,
  styles: `
    ion-buttons {
      flex: 1;
      justify-content: space-between;
    }

    ion-datetime {
      --background: var(--ion-overlay-background-color);
      --wheel-fade-background-rgb: 255, 255, 255;

      /* The RGB values of the dark background. */
      @media (prefers-color-scheme: dark) {
        --wheel-fade-background-rgb: 31, 33, 38;
      }
    }
  `,
})
export class DatePicker {
  readonly isOpen = model(false);
  readonly presentation = input<'date' | 'time'>('date');
  readonly value = input<string | null>();
  readonly min = input<string>();
  readonly max = input<string>();
  readonly minuteValues = input<string>();

  /** Emits the picked day, such as "2026-05-06T00:00:00", or the picked time, such as "19:30". */
  readonly pick = output<string>();

  protected readonly language = language;
  /** Without a maximum, the month and year wheels would offer only the current year. */
  protected readonly lastDay = dayjs().add(1, 'year').endOf('year').format('YYYY-MM-DD');

  protected onChange({ detail }: DatetimeCustomEvent): void {
    const format = this.presentation() === 'date' ? 'YYYY-MM-DDT00:00:00' : 'HH:mm';
    // If the user confirms without a choice and no `value` was set, use the first selectable day, `min`.
    this.pick.emit(dayjs((detail.value ?? this.min()) as string | undefined).format(format));
  }
}
