/*
 * Runs the searches typed into the modal and shows their state. Text goes through `searchFor` to
 * `runSearch`, which asks the shared feed service; the results come back through the feed's
 * signals, not as a return value. The `search` signal marks the current request, so whoever starts
 * or clears a search must set it to a new object.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { NavController } from '@ionic/angular/nav-controller';
import type { ErrorType } from 'app/api/error-type';
import type { User } from 'app/api/models/user';
import { injectRetry } from 'app/core/network/retry';
import { PhoneService } from 'app/core/utils/phone.service';
import { counted } from 'app/lists/counted';
import { influencerName } from 'app/lists/influencer-name';
import { injectClose } from 'app/shared/close-modal';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { InfluencerFeedService, type InfluencerSearch } from '../influencer-feed.service';
import { InfluencerPicture } from '../influencer-picture.component';

/** Finds an influencer by name or handle. Without a search text, shows all influencers who have lists. */
@Component({
  selector: 'zelkfluencer-search',
  imports: [SharedModule, EmojiStateComponent, ErrorTypeComponent, InfluencerPicture],
  templateUrl: './zelkfluencer-search.modal.html',
  styleUrl: './zelkfluencer-search.modal.scss',
})
export class ZelkfluencerSearchComponent {
  /**
   * Declares a type only; no field is created at run time.
   */
  declare readonly answer: string;

  protected readonly feed = inject(InfluencerFeedService);
  private readonly navigation = inject(NavController);
  protected readonly phone = inject(PhoneService);
  protected readonly close = injectClose();

  private readonly field = viewChild.required(IonSearchbar);

  protected readonly text = signal('');
  /**
   * Results of a search take precedence. Until the first search has an answer, `found` is null and
   * all influencers stay visible.
   */
  protected readonly page = computed(() => this.feed.found() ?? this.feed.zelkfluencers());

  protected readonly searching = signal(false);
  protected readonly failure = signal<ErrorType | null>(null);
  /** The latest search. Responses to earlier searches are ignored. */
  protected readonly search = signal<InfluencerSearch>({});

  /**
   * Repeats the latest search, including its page token, but only while its failure is still set.
   */
  private readonly retryLater = injectRetry(() => this.failure() && this.runSearch(this.search()));

  protected readonly nameOf = influencerName;

  constructor() {
    // The feed outlives the modal, so a second opening can reuse the influencers loaded before.
    if (!this.feed.zelkfluencers()) void this.runSearch();
  }

  ionViewDidEnter(): void {
    void this.field().setFocus();
  }

  protected searchFor(text: string): void {
    this.text.set(text);
    const query = text.trim().replace(/^@/, ''); // users often type a handle with its @
    if (query) void this.runSearch({ query });
    else this.clearSearch();
  }

  protected async runSearch(search: InfluencerSearch = {}): Promise<void> {
    this.search.set(search);
    this.failure.set(null);
    this.searching.set(true);
    const failure = await this.feed.getInfluencers(search);
    // Compares the objects themselves, so even two searches for the same text are told apart. An
    // outdated response leaves the signals alone, because they now belong to the newer search.
    if (this.search() !== search) return;
    this.searching.set(false);
    this.failure.set(failure);
    if (failure) this.retryLater();
  }

  /** Clears the search text, and shows all influencers who have lists. */
  protected clearSearch(): void {
    this.text.set('');
    this.feed.clearSearch();
    // `runSearch` sets the three signals below itself, so nothing is left to do here.
    if (!this.feed.zelkfluencers()) return void this.runSearch();
    // The new object also makes a search that is still running outdated, so its late failure can't
    // appear after the clearing.
    this.search.set({});
    this.searching.set(false);
    this.failure.set(null);
  }

  protected async goToZelkfluencer({ id }: User): Promise<void> {
    // Waits for the modal to close before opening the influencer's page, and stays if `close`
    // gives a falsy answer.
    if (await this.close(id)) void this.navigation.navigateForward(['zododu', id]);
  }

  protected listCount({ lists }: User): string {
    return counted(lists?.items.length, 'list');
  }
}
