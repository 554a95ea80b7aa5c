import {
  Component,
  type OnInit,
  afterRenderEffect,
  computed,
  inject,
  input,
  signal,
  untracked,
  viewChild,
  viewChildren,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Timeline, Timeslot } from 'app/api/models/timeline';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { injectRetry } from 'app/core/network/retry';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { whereIsEvent } from 'app/location/directions/destination';
import { placeOf } from 'app/shared/event-dates/when-is';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { lineUpLists } from './line-up-lists';
import { routeAddress } from './route-address';
import { scrollToRow } from './scroll-to-row';
import { moveSlotReminders } from './slot-reminder';
import { slotStatus } from './slot-status';
import { TimelineSlotComponent } from './timeline-slot.component';
import { TimelineService } from './timeline.service';

/** If the first stage has at least this many slots, the modal shows a search field. */
const many = 6;

/** The whole line-up of an event: one list for each of its stages. */
@Component({
  selector: 'timeline-modal',
  imports: [SharedModule, ErrorTypeComponent, ModalHeader, SkeletonListComponent, TimelineSlotComponent],
  templateUrl: './timeline.modal.html',
  styleUrl: './timeline.modal.scss',
})
export class TimelineModalComponent implements OnInit {
  private readonly analytics = inject(AnalyticsService);
  private readonly feedback = inject(FeedbackService);
  protected readonly links = inject(LinksService);
  private readonly service = inject(TimelineService);

  readonly event = input<AnyEvent>();

  private readonly content = viewChild.required(IonContent);
  private readonly slotRows = viewChildren(TimelineSlotComponent);

  protected readonly timelines = signal<Timeline[] | null>(null);
  protected readonly failure = signal<ErrorType | null>(null);
  private readonly retryLater = injectRetry(() => this.failure() && this.load());
  private readonly query = signal('');
  private readonly currentId = signal<string | undefined>(undefined);
  /** Set to a new object each time the user selects a stage, to make the list scroll to the current slot. */
  private readonly beginning = signal({});

  protected readonly current = computed(() => {
    const timelines = this.timelines() ?? [];
    return timelines.find(({ id }) => id === this.currentId()) ?? timelines.at(0);
  });
  protected readonly lists = computed(() => {
    const timelines = this.timelines();
    return timelines && lineUpLists(timelines, this.query(), placeOf(this.event() ?? {}));
  });
  protected readonly hasStages = computed(() => (this.timelines()?.length ?? 0) > 1);
  protected readonly canSearch = computed(() => (this.timelines()?.at(0)?.timeslots?.length ?? 0) >= many);
  private readonly slots = computed(() => this.timelines()?.flatMap(({ timeslots }) => timeslots ?? []) ?? []);
  protected readonly hasImages = computed(() => this.slots().some(({ image }) => image));
  protected readonly route = computed(() => {
    const hasPlaces = this.slots().some(({ location }) => location);
    return hasPlaces ? routeAddress(this.current()?.timeslots, whereIsEvent(this.event() ?? {})) : null;
  });

  constructor() {
    afterRenderEffect(() => {
      if (this.beginning() && this.timelines()) untracked(() => void this.beginAtNow());
    });
  }

  ngOnInit(): void {
    if (!this.event()) return;
    this.analytics.trackEvent('App Feature Used', { feature: 'View Line Up' });
    void this.load();
  }

  protected async load(): Promise<void> {
    const { id, timelines } = this.event()!;
    this.failure.set(null);
    const answer = timelines ?? (await this.service.getTimelines(id!));
    if (isFailure(answer)) {
      this.failure.set(answer);
      return this.retryLater();
    }
    this.timelines.set(answer);
    // Update the user's reminders only if the line-up was just loaded. A line-up passed in with the event may be stale,
    // and would move the reminders back to old times.
    if (!timelines) void moveSlotReminders(this.event()!, answer);
  }

  /** Searches the slots of all stages. If the selected stage has no match, selects the first stage that has a match. */
  protected search(term: string): void {
    this.query.set(term);
    void this.content().scrollToTop();
    const found = this.lists()?.filter(({ rows }) => rows.length) ?? [];
    if (term && !found.some(({ timeline }) => timeline === this.current())) this.select(found[0]?.timeline.id);
  }

  /**
   * Selects a stage. Without an id, the selection doesn't change: the user has closed a stage's accordion, or no stage
   * matches the search.
   */
  private select(id: unknown): void {
    if (id) this.currentId.set(String(id));
  }

  protected choose(id: unknown): void {
    this.select(id);
    this.beginning.set({});
  }

  /**
   * Scrolls to the slot that is playing or comes next. If this slot is the first of its day, the weekday above it stays
   * visible.
   */
  private beginAtNow(): Promise<void> {
    const rows = this.lists()!.find(({ timeline }) => timeline === this.current())?.rows ?? [];
    const next = rows.findIndex(({ slot }) => slotStatus(slot) !== 'INACTIVE');
    const element = this.slotRows().find(({ item }) => item() === rows[next]?.slot)?.element;
    if (next < 1 || !element) return this.content().scrollToTop();
    const above = element.previousElementSibling;
    return scrollToRow(this.content(), above?.matches('h2') ? above : element);
  }

  protected async openSlot(item: Timeslot, hideTime: boolean | null | undefined, row: TimelineSlotComponent) {
    const properties = { item, event: this.event(), hideTime };
    const css = 'auto-height grow-shrink-modal';
    const answer = await this.feedback.openModal('timeline-item-modal', properties, css);
    if (answer === 'navigate') setTimeout(() => void this.feedback.closeModal(), 100);
    else void row.checkReminder();
  }
}
