import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { backendEnv } from 'app/api/backend-env';
import { addViewCountQuery, incrementCountQuery, updateCounterQuery } from 'app/api/documents/counters';
import { EventType } from 'app/api/enums/app-enums';
import { isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { EventDetails } from 'app/api/models/event';
import type { SpecialOffer } from 'app/api/models/offer';
import {
  EMPTY,
  type Observable,
  Subject,
  catchError,
  filter,
  firstValueFrom,
  map,
  mergeMap,
  of,
  take,
  takeUntil,
  timer,
} from 'rxjs';
import { isNotNull } from '../is-not-null';
import { LoggerService } from '../logging/logger.service';
import { StoreService } from '../store/store.service';

type CountedOffer = Pick<SpecialOffer, 'entity' | 'publisherId' | 'publisher'>;

/**
 * The counters of how often venues and events appear in lists. Their requests are limited: at most `looksAtOnce` run at
 * the same time.
 */
const looks = ['impressions', 'seen'];
const looksAtOnce = 2;
/** How long to wait for the response to a count before the next count is sent, in ms. */
const longestTurn = 5000;

/** Usage counters kept by the backend, for the operator's dashboards. Only signed-in users are counted. */
@Injectable({ providedIn: 'root' })
export class UsageService {
  private readonly api = inject(ApiService);
  private readonly store = inject(StoreService);
  private readonly logger = inject(LoggerService);

  /**
   * Counts of shown cards, which wait here because only two are sent at a time. A list shows dozens of cards at once,
   * and dozens of simultaneous requests would delay its pictures.
   */
  private readonly waiting = new Subject<object>();

  constructor() {
    const takeTurn = (input: object) =>
      // Waiting counts are dropped once the user has signed out.
      this.store.isGuest() ? EMPTY : this.send(input).pipe(takeUntil(timer(longestTurn)));
    this.waiting.pipe(mergeMap(takeTurn, looksAtOnce)).subscribe();
  }

  /**
   * Increases a counter once the sign-in state has been determined, and only for signed-in users. Failures are only
   * logged.
   */
  addCount(
    id: string,
    parentId: string,
    parentType: string,
    field: string,
    type: string,
    increment: number,
    city?: string,
  ): void {
    const input = { id, field, type, increment, parentId, city, parentType, env: backendEnv };
    this.store
      .key$('authenticated')
      .pipe(filter(isNotNull), take(1), filter(Boolean))
      .subscribe(() => (looks.includes(field) ? this.waiting.next(input) : this.send(input).subscribe()));
  }

  /** Increases the counter `field` of a venue, and of the business that the venue belongs to. */
  addVenueCount({ id, publisherId, publisher, city }: Entity, field: string): void {
    this.addCount(id!, (publisherId ?? publisher?.id)!, 'PUBLISHER', field, 'entity', 1, city ?? undefined);
  }

  /** Increases the counter `field` of a one-time or repeating event, and of the event's owner. */
  addEventCount({ id, publisherId, ownerType, type }: EventDetails, field: string): void {
    this.addCount(id!, publisherId!, ownerType!, field, `${(type ?? EventType.DEFAULT).toLowerCase()}-event`, 1);
  }

  /**
   * Increases the counter `field` of an offer's venue, and of the business that made the offer. For an offer at several
   * venues, increases only the counter of the business.
   */
  addRewardCounter({ entity, publisherId, publisher }: CountedOffer, field: string): void {
    const parentId = publisherId ?? publisher?.id ?? entity?.publisher?.id ?? entity?.publisherId ?? 'na';
    this.addCount(entity?.id ?? 'na', parentId, entity?.id ? 'ENTITY' : 'PUBLISHER', field, 'entity', 1);
  }

  /** Adds `count` to a field of a record, and returns whether that worked. */
  addCountToItem(id: string, field: string, count: number, table: string): Observable<boolean> {
    const input = JSON.stringify({ id, field, count, table, env: backendEnv });
    return this.api.runMutation<string>(addViewCountQuery, { input }, 'addViewCount').pipe(
      map((answer) => !isFailure(answer) && (JSON.parse(answer) as { statusCode?: number } | null)?.statusCode === 200),
      catchError(() => of(false)),
    );
  }

  /** Counts that the user has opened the news of a venue or a promoter by tapping a push notification. */
  async incrementPushUpdateAction(updateId: string): Promise<void> {
    const variables = { id: updateId, increment: 1, env: backendEnv.toUpperCase() };
    const answer = await firstValueFrom(this.api.runMutation(updateCounterQuery, variables, 'updateCounter'));
    if (isFailure(answer)) console.error(`The push of ${updateId} was not counted: ${answer}`);
  }

  private send(input: object): Observable<unknown> {
    return this.api.runMutation(incrementCountQuery, { input }, 'incrementCount').pipe(
      catchError((error: unknown) => {
        this.logger.error(error, 'addCount - Utilities Service');
        return EMPTY;
      }),
    );
  }
}
