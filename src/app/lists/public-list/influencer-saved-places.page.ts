/*
 * Loads a list by its id and shows it with its places, author and actions. `record` holds the
 * outcome of the request, and the other signals derive from it: the list, its visible places, the
 * bookmark and whether the list is withheld. Ionic's view hooks control the status bar and count
 * the visit once a list is there. Taps that lead to another page first close the modal, if there
 * is one.
 */
import { Component, type OnInit, computed, effect, inject, input, signal, viewChild } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { firstNotNull } from 'app/core/first-not-null';
import { isNotNull } from 'app/core/is-not-null';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { injectForTap } from 'app/core/utils/inject-for-tap';
import { injectStatusBarStyle } from 'app/core/utils/status-bar-style';
import { UsageService } from 'app/core/utils/usage.service';
import { injectClose } from 'app/shared/close-modal';
import { HeaderScrollShowDirective } from 'app/shared/directives/header-scroll-show.directive';
import { goBack } from 'app/shared/page/go-back';
import { injectOpenVenue } from 'app/shared/page/open-venue';
import { ReadMoreComponent } from 'app/shared/page/read-more.component';
import { stackPage } from 'app/shared/page/stack-page';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { recordOf } from 'app/shared/states/record-of';
import { SleekLoaderComponent } from 'app/shared/states/sleek-loader.component';
import { filter, take } from 'rxjs';
import { counted } from '../counted';
import { DateAgoPipe } from '../date-ago.pipe';
import { influencerName } from '../influencer-name';
import { InfluencerService, NO_LONGER_PUBLIC } from '../influencer/influencer.service';
import { injectListBookmark } from '../saved-items/list-bookmark';
import { EntityListSlotComponent } from './entity-list-slot.component';
import { ListControls } from './list-controls.component';
import { PublicListActionsService } from './public-list-actions.service';
import { visiblePlaces } from './visible-places';

/**
 * Shows a list of places to users who aren't members, in a page or a modal. If the list doesn't exist, the modal closes
 * with the result "DELETED".
 */
@TrackViewEnter('InfluencerSavedPlacesPage')
@Component({
  selector: 'influencer-saved-places',
  imports: [
    SharedModule,
    DateAgoPipe,
    EmojiStateComponent,
    EntityListSlotComponent,
    ErrorTypeComponent,
    HeaderScrollShowDirective,
    ListControls,
    ReadMoreComponent,
    SleekLoaderComponent,
  ],
  templateUrl: './influencer-saved-places.page.html',
  styleUrls: ['../../shared/page/picture-page.scss', './influencer-saved-places.page.scss'],
})
export class InfluencerSavedPlacesPage implements OnInit {
  /**
   * Exists only as a type, as `declare` creates no field. It names the result the modal can close
   * with.
   */
  declare readonly answer: 'DELETED';

  protected readonly actions = inject(PublicListActionsService);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly influencers = inject(InfluencerService);
  private readonly navigation = inject(NavController);
  private readonly openVenue = injectOpenVenue();
  private readonly styleStatusBar = injectStatusBarStyle();
  private readonly route = inject(ActivatedRoute);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);
  /**
   * The dynamic import keeps the booking code out of this page's own bundle.
   */
  private readonly bookings = injectForTap(() =>
    import('app/bookings/ways/booking-dispatch.service').then((m) => m.BookingDispatchService),
  );
  private readonly close = injectClose();

  /**
   * Added to the URLs of pages opened from here. Calculated only once, so that both taps of a double tap lead to the
   * same URL, and the page opens only once.
   */
  private readonly stackPage = stackPage(inject(Router));

  /** The id of the list, if it is shown in a modal. A page reads the id from its URL. */
  readonly id = input<string>();
  readonly isModal = input(false);
  readonly isOfPodcast = input(false);

  private readonly header = viewChild.required(HeaderScrollShowDirective);

  /**
   * The inputs aren't set yet while the fields are initialised, so they are read inside the
   * function, which first runs from `ngOnInit`.
   */
  protected readonly record = recordOf(
    (isAgain) =>
      this.influencers.getListById(this.id() ?? this.route.snapshot.params['id'], {
        isAgain,
        isOfPodcast: this.isOfPodcast(),
      }),
    { leave: () => this.leave() },
  );
  protected readonly isWithheld = computed(() => this.record.shown() === NO_LONGER_PUBLIC);
  /**
   * Hides the marker for a withheld list, so that everything derived from here deals with either a
   * list or nothing.
   */
  protected readonly listObject = computed(() => {
    const shown = this.record.shown();
    return shown === NO_LONGER_PUBLIC ? null : shown;
  });
  /**
   * `toObservable` needs an injection context, so this is created here and not in
   * `ionViewDidEnter`.
   */
  private readonly list$ = toObservable(this.listObject);
  /**
   * Computed only when read, which must not happen before there is a list.
   */
  protected readonly places = computed(() => visiblePlaces(this.listObject()!));
  /**
   * Takes the signal, not its value, because no list is loaded yet at this point.
   */
  protected readonly bookmark = injectListBookmark(this.listObject);
  protected readonly liked = signal(false);

  /** The author's name in the page's header. */
  protected readonly shortName = computed(
    () => this.listObject()?.user?.username || this.listObject()?.user?.firstName,
  );
  /**
   * Templates can only reach members of the class, so the imported functions are made available as
   * fields.
   */
  protected readonly counted = counted;
  protected readonly nameOf = influencerName;

  /**
   * Ionic keeps a page alive while another one covers it. This stops a covered page from changing
   * the status bar.
   */
  private readonly isOnView = signal(false);

  constructor() {
    // The picture is behind the status bar until the header appears.
    effect(() => {
      // `isOnView` is checked first and starts as false, so the required `header` isn't read
      // before the view exists. After a failure or for a withheld list there is no picture behind
      // the status bar.
      if (this.isOnView()) this.styleStatusBar(!this.record.failure() && !this.isWithheld() && !this.header().shown());
    });
  }

  ngOnInit(): void {
    void this.record.read();
  }

  protected ionViewWillEnter(): void {
    this.isOnView.set(true);
  }

  /**
   * The signal is reset as well as the style, otherwise a later change of the record or header
   * would style the bar again.
   */
  protected ionViewWillLeave(): void {
    this.isOnView.set(false);
    this.styleStatusBar(false);
  }

  /**
   * Runs each time the view is entered, so coming back counts as another visit. The list may
   * arrive before or after this; `take(1)` keeps a reloaded list from being counted again.
   */
  protected ionViewDidEnter(): void {
    this.list$.pipe(filter(isNotNull), take(1)).subscribe((list) => void this.countVisit(list));
  }

  protected back(): void {
    if (this.isModal()) void this.close();
    else void goBack(this.navigation);
  }

  protected async goToEntity(venue: Entity): Promise<void> {
    if (await this.closeIfModal()) await this.openVenue(venue, this.stackPage);
  }

  protected async goToProfile({ id }: User): Promise<void> {
    if (await this.closeIfModal()) await this.navigation.navigateForward(['zododu', id, this.stackPage]);
  }

  /**
   * Unlike the navigation above, this leaves the modal open.
   */
  protected onMakeBooking(venue: Entity): void {
    this.bookings((bookings) => bookings.bookVenue(venue));
  }

  protected async like({ id }: DisplayedList): Promise<void> {
    if (!(await this.signInFirst.ask(undefined, location.pathname))) return;
    // The count below uses the value after the switch: the first tap sends 1, the second takes it
    // back with -1.
    this.liked.update((liked) => !liked);
    this.usage.addCountToItem(id!, 'likes', this.liked() ? 1 : -1, 'PlaceCollection');
  }

  /**
   * If the list is shown in a modal, closes the modal. Returns false if the modal is already closing, so that only the
   * first tap of a double tap counts.
   */
  private async closeIfModal(): Promise<boolean> {
    // A page has nothing to close, so `close` isn't called and the navigation goes ahead.
    return !this.isModal() || this.close();
  }

  /**
   * Waits until it is known whether the visitor is signed in, and then for the user's data. Guests
   * aren't counted, and neither are authors who look at their own list.
   */
  private async countVisit({ id, userId }: DisplayedList): Promise<void> {
    if (!(await firstNotNull(this.store.key$('authenticated')))) return;
    const visitor = await firstNotNull(this.store.object$('currentUser'));
    if (visitor.id !== userId) this.usage.addCountToItem(id!, 'views', 1, 'PlaceCollection');
  }

  /**
   * The toast is shown before leaving, so that the user learns why the page or modal disappears.
   */
  private leave(): void {
    const header = translate('WISH_LIST.notFound');
    void this.feedback.showToast(translate('INFLUENCERS.isDeleted'), { duration: 2000, header });
    if (this.isModal()) void this.close('DELETED');
    else void goBack(this.navigation);
  }
}
