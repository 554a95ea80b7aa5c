import { Injectable, computed, effect, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ErrorType, isFailure } from 'app/api/error-type';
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
  /** What was there when the search under way began. */
  private readonly before = signal(this.latest());
  private readonly answered = computed(() =>
    this.searching() ? answeredSince(this.before(), this.latest()) : this.latest(),
  );

  readonly found = keptWhile(this.waiting, this.answered);
  /** Tells whether what was found belongs to an earlier term. */
  readonly isOutdated = computed(() => this.waiting() || this.queryTerm() !== this.currentTerm());
  /** Tells whether answers take long, or are the very first ones. */
  readonly isLate = computed(
    () => this.searching() && (!this.waiting() || !Object.values(this.found()).some((results) => results)),
  );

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
    this.error.set(failures.includes(ErrorType.NETWORK) ? ErrorType.NETWORK : (failures[0] ?? null));
    this.waiting.set(false);
    this.searching.set(false);
  }
}
