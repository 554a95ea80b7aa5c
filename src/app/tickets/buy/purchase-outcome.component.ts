import { Component, inject, input, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Occurence } from 'app/api/models/event';
import { ShareService } from 'app/core/utils/share.service';
import type { LoadedEvent } from 'app/events/loaded-event';
import { sharedEvent } from 'app/events/shared-event';
import { injectClose } from 'app/shared/close-modal';
import { whenIs } from 'app/shared/event-dates/when-is';
import { SharedModule } from 'app/shared/shared.module';

/** Shows the state of an order: its tickets are being created, have been created, or are delayed. */
@Component({
  selector: 'purchase-outcome',
  imports: [SharedModule],
  templateUrl: './purchase-outcome.component.html',
  styleUrl: './purchase-outcome.component.scss',
  host: { class: 'centered-look' },
})
export class PurchaseOutcome {
  private readonly close = injectClose();
  private readonly navigation = inject(NavController);
  private readonly sharing = inject(ShareService);

  readonly view = input.required<'CREATING' | 'SUCCESS' | 'FAILED'>();
  readonly event = input.required<LoadedEvent>();
  /** The occurrence of a repeating event that the tickets are for. */
  readonly date = input<Occurence | null>();
  /** The reference number of the payment. */
  readonly paymentIntentId = input<string | null>();
  /** Whether the buyer has chosen tickets or opened the form since this order, so that they may expect other tickets. */
  readonly isEarlier = input(false);

  protected readonly isLeaving = signal(false);

  protected async goToTickets(): Promise<void> {
    if (this.isLeaving()) return;
    this.isLeaving.set(true);
    await this.navigation.navigateRoot('/tabs/tabs/account');
    await this.navigation.navigateForward('/my-event/tickets');
    await this.close();
  }

  protected share(): void {
    const [event, date] = [this.event(), this.date()];
    const boughtDate = () => whenIs(event, { occurenceId: date?.id, start: date?.startDate });
    void this.sharing.shareItem('event', sharedEvent(event, boughtDate), 'event');
  }
}
