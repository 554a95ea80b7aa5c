import { Component, computed, effect, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import type { AnyEvent } from 'app/api/models/any-event';
import { type TicketListName, isValid, keptTickets } from 'app/auth/collections/own-tickets';
import { showSavedList } from 'app/auth/collections/saved-list';
import { listenTo } from 'app/core/event-bus.service';
import { isNotNull } from 'app/core/is-not-null';
import { inEnglish, translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { fullName } from 'app/core/utils/helpers/full-name';
import { ShareService } from 'app/core/utils/share.service';
import { sharedEvent } from 'app/events/shared-event';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { generateQRCode } from 'app/shared/qr-code';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { recordOf } from 'app/shared/states/record-of';
import { TicketService } from 'app/tickets/ticket.service';
import { distinctUntilChanged, filter } from 'rxjs';
import { eventOf, isCancelled } from '../ticket-event';
import { TicketPricePipe } from '../ticket-price.pipe';
import { injectUserEvents, ticketWhen } from '../ticket-when';
import { StripedTextAnimationComponent } from './striped-text-animation.component';
import { TicketDetails } from './ticket-details.component';

/** Shows one ticket with the code that is scanned at the door. */
@TrackViewEnter('IndividualTicketPage')
@Component({
  selector: 'individual-ticket',
  imports: [
    SharedModule,
    EmojiStateComponent,
    ErrorTypeComponent,
    StripedTextAnimationComponent,
    TicketDetails,
    TicketPricePipe,
  ],
  templateUrl: './individual-ticket.page.html',
  styleUrl: './individual-ticket.page.scss',
})
export class IndividualTicketComponent {
  private readonly navigation = inject(NavController);
  private readonly sharing = inject(ShareService);
  protected readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);
  private readonly tickets = inject(TicketService);

  private readonly params = inject(ActivatedRoute).snapshot.params;
  private readonly id: string = this.params['id'];
  /**
   * The saved lists that may contain the ticket. If the ticket was opened from an event's page, it may be only in the
   * list of tickets for that event.
   */
  private readonly lists: TicketListName[] = [
    'userTickets',
    ...(this.params['event'] ? [`userTickets-${this.params['event']}` as const] : []),
  ];
  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  private readonly user = slot(this.store.object$('currentUser'));
  private readonly pages = this.lists.map((list) => slot(this.store.list$(list)));
  protected readonly record = recordOf((isAgain) => this.tickets.fetchTicket(this.id, this.lists, isAgain), {
    leave: () => void this.goBack(),
  });

  /** The ticket. Until it has loaded, this is its copy from one of the saved lists. */
  protected readonly ticket = computed(
    () => this.record.shown() ?? this.pages.flatMap((page) => page()?.items ?? []).find(({ id }) => id === this.id),
  );
  protected readonly event = computed(() => this.ticket() && eventOf(this.ticket()!));
  protected readonly isCancelled = computed(() => !!this.ticket() && isCancelled(this.ticket()!));
  /** The translation key of the reason why the ticket isn't valid; null if it is. */
  protected readonly refusal = computed(() => {
    if (this.isCancelled()) return 'TICKETS.cancelled';
    return this.ticket() && !isValid(this.ticket()!) ? 'TICKETS.invalid' : null;
  });
  private readonly userEvents = injectUserEvents();
  private readonly when = computed(() => ticketWhen(this.ticket()!, this.userEvents()));
  protected readonly ownName = computed(() => this.user() && fullName(this.user()!));
  protected readonly ticketQRCode = signal<string | null>(null);

  private isSharing = false;

  constructor() {
    const reference = computed(() => this.ticket()?.bookingReference);
    effect(() => {
      if (reference()) void generateQRCode(reference()!).then((code) => this.ticketQRCode.set(code));
    });
    listenTo('event:changed', (id) => id === this.event()?.id && this.record.readAgain());
    for (const list of this.lists) void showSavedList(this.store, list, keptTickets);
    // Load the ticket now, and again when a guest signs in on this page.
    this.store
      .key$('authenticated')
      .pipe(filter(isNotNull), distinctUntilChanged(), takeUntilDestroyed())
      .subscribe(() => void this.record.read());
  }

  /** Shares a link to the event, not to the ticket. */
  protected async share(event: AnyEvent): Promise<void> {
    if (this.isSharing) return;
    this.isSharing = true;
    const link = await this.sharing.generateShortLink('event', sharedEvent(event, this.when));
    this.isSharing = false;
    const message = inEnglish(() => translate('SHARE.ticketInviteMessage', { value: event.title }));
    await this.sharing.share(translate('SHARE.eventInviteTitle'), message, link, event, 'event');
  }

  /** Returns to the previous page. If the ticket was opened by a link, opens the list of tickets instead. */
  private async goBack(): Promise<void> {
    if (!(await this.navigation.pop())) await this.navigation.navigateBack('/tickets');
  }
}
