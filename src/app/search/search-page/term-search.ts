import { Injectable, computed, effect, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ErrorType, isFailure } from 'app/api/error-type';
import { injectRetry } from 'app/core/network/retry';
import { combineLatest } from 'rxjs';
import { SearchService } from '../search.service';
import { answeredSince, keptWhile } from './steady-results';

/** How long the field is left alone before a search leaves the device. */
const typingPause = 800;
/** How long the answers to a term wait for each other. */
const patience = 1000;

/** Searches for what stands in the field. What was found before stays until the new answers are there. */
@Injectable()
export class TermSearch {
  private readonly search = inject(SearchService);

  readonly text = signal('');
  /** Without the blank that keyboards add to a word that they complete. */
  readonly queryTerm = computed(() => this.text().trim());
  /** What was searched for last. */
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
  /** What was there when the last search began. */
  private readonly before = signal<Partial<ReturnType<typeof this.latest>>>({});
  private readonly answered = computed(() => answeredSince(this.before(), this.latest(), this.searching()));

  readonly found = keptWhile(this.waiting, this.answered);
  /** Tells whether what was found belongs to an earlier term. */
  readonly isOutdated = computed(() => this.waiting() || this.queryTerm() !== this.currentTerm());
  /** Tells whether answers take long, or are the very first ones. */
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

  /** Searches without a pause, unless the answers are there. */
  searchTerm(): void {
    if (this.queryTerm() !== this.currentTerm() || this.error()) void this.runSearch();
  }

  /** Reads on until there are so many places, or no more: a page may bring none that is new. Answers with a failure. */
  async readPlaces(count: number): Promise<ErrorType | null> {
    // What is shown while a search waits is about to be replaced.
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
    // Without a connection both fail.
    const isOffline = failures.filter((failure) => failure === ErrorType.NETWORK).length === 2;
    this.error.set(isOffline ? ErrorType.NETWORK : failures.length ? ErrorType.ERROR : null);
    this.waiting.set(false);
    this.searching.set(false);
    // Beside what has been found, the user decides: another search would take that away for a while.
    if (this.error() === ErrorType.NETWORK) this.retryLater();
  }
}
