import { Injectable, computed, effect, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ErrorType, isFailure } from 'app/api/error-type';
import { injectRetry } from 'app/core/network/retry';
import { combineLatest } from 'rxjs';
import { SearchService } from '../search.service';
import { answeredSince, keptWhile } from './steady-results';

/** In milliseconds. A search starts once the user has stopped typing for this long. */
const typingPause = 800;
/**
 * In milliseconds. After this time, the page shows the responses that have arrived. Until then, it keeps the earlier
 * results, so that all results change together.
 */
const patience = 1000;

/** Searches for the text in the search field. The earlier results stay until the new ones are there. */
@Injectable()
export class TermSearch {
  private readonly search = inject(SearchService);

  readonly text = signal('');
  /** The text without the space that keyboards add after completing a word. */
  readonly queryTerm = computed(() => this.text().trim());
  /** The term of the last search. */
  readonly currentTerm = signal('');

  readonly searching = signal(false);
  readonly error = signal<ErrorType | null>(null);
  readonly readingOn = signal(false);

  private searches = 0;
  private readonly waiting = signal(false);
  private readonly latest = toSignal(
    combineLatest({
      venues: this.search.places$,
      events: this.search.events$,
      webPlaces: this.search.googlePlaces$,
      lists: this.search.lists$,
      influencers: this.search.influencers$,
      artists: this.search.artists$,
    }),
    { requireSync: true },
  );
  /** The results that were there when the last search began. */
  private readonly before = signal<Partial<ReturnType<typeof this.latest>>>({});
  private readonly answered = computed(() => answeredSince(this.before(), this.latest(), this.searching()));

  readonly found = keptWhile(this.waiting, this.answered);
  /** Whether the shown results belong to an earlier term. */
  readonly isOutdated = computed(() => this.waiting() || this.queryTerm() !== this.currentTerm());
  /** Whether to show placeholders: the responses take long, or there are no earlier results to keep meanwhile. */
  readonly isLate = computed(
    () => this.searching() && (!this.waiting() || !Object.values(this.found()).some((results) => results)),
  );

  private readonly retryLater = injectRetry(() => this.error() && this.runSearch());

  constructor() {
    effect((onCleanup) => {
      if (this.queryTerm() === this.currentTerm()) return;
      const pause = setTimeout(() => void this.runSearch(), typingPause);
      onCleanup(() => clearTimeout(pause));
    });
  }

  /** Searches at once, unless the results for the text are already there. */
  searchTerm(): void {
    if (this.queryTerm() !== this.currentTerm() || this.error()) void this.runSearch();
  }

  /**
   * Loads further pages of venues until there are `count` venues or no more pages. A single page may not be enough,
   * since its venues may all be in the list already. Resolves to the error if a request fails, otherwise to null.
   */
  async readPlaces(count: number): Promise<ErrorType | null> {
    // While a new search is about to replace the results, load no more of them.
    if (this.waiting() || this.readingOn()) return null;
    const search = this.searches;
    let failure: ErrorType | null = null;
    this.readingOn.set(true);
    while (!failure && search === this.searches) {
      const { items, nextToken } = this.latest().venues!;
      if (items.length >= count || !nextToken) break;
      const answer = await this.search.searchPlaces(this.currentTerm(), nextToken);
      if (isFailure(answer)) failure = answer;
    }
    this.readingOn.set(false);
    return failure;
  }

  async runSearch(): Promise<void> {
    const term = this.queryTerm();
    this.currentTerm.set(term);
    this.before.set(this.latest());
    this.searching.set(true);
    this.waiting.set(true);

    const search = ++this.searches;
    const isLatest = () => search === this.searches;
    setTimeout(() => isLatest() && this.waiting.set(false), patience);
    const [, venues, artists] = await this.search.search(term);
    if (!isLatest()) return;
    const failures = [venues, artists].filter(isFailure);
    // If only one of the searches for venues and artists fails, the device isn't offline.
    const isOffline = failures.filter((failure) => failure === ErrorType.NETWORK).length === 2;
    this.error.set(isOffline ? ErrorType.NETWORK : failures.length ? ErrorType.ERROR : null);
    this.waiting.set(false);
    this.searching.set(false);
    // Retry only if the device is offline. After other errors, the page may show some results, which a new search would
    // hide for a while.
    if (this.error() === ErrorType.NETWORK) this.retryLater();
  }
}
