import {
  Component,
  ElementRef,
  type OnDestroy,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { ErrorType } from 'app/api/error-type';
import type { City, CityArea } from 'app/api/models/city';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { chooseCity, savedMainCity, trackUserCity } from '../chosen-city';
import { CitiesBarComponent } from '../cities-bar/cities-bar.component';
import { CitiesService } from '../cities.service';
import { areasToChoose, sortAreas } from '../city-areas';
import { type MainCity, isArea, isAroundMe } from '../city.model';
import { GeolocationService } from '../geolocation.service';
import { findNearest } from '../nearest-city';
import { explainMissingPosition } from '../position-missing';
import { isSamePlace } from '../same-place';

type Place = City | CityArea;

const isLondon = ({ title }: City) => title === 'London';

/** Lets the user choose what the app shows: the user's surroundings, a city or one of its areas. */
@Component({
  selector: 'locations-list',
  imports: [SharedModule, ModalHeader, CitiesBarComponent, ErrorTypeComponent],
  templateUrl: './locations-list.modal.html',
  styleUrl: './locations-list.modal.scss',
})
export class LocationsListComponent implements OnDestroy {
  declare readonly answer: Place | Place[] | MainCity;

  private readonly analytics = inject(AnalyticsService);
  private readonly citiesService = inject(CitiesService);
  private readonly geolocation = inject(GeolocationService);
  private readonly logger = inject(LoggerService);
  private readonly permissions = inject(PermissionsService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  /** Whether the user can choose several cities and areas. The modal's result is then an array of them. */
  readonly multipleChoice = input(false);
  /** With `multipleChoice`, the cities and areas that are selected when the modal opens. */
  readonly chosen = input<Place[]>([]);
  readonly hideLocation = input(false);
  readonly hideAreas = input(false);
  /** Whether the modal closes automatically as soon as the app has found a city. */
  readonly untilFound = input(false);

  private readonly list = slot(this.store.list$('cities'));
  protected readonly cities = computed(() => {
    const cities = this.list()?.items.map(sortAreas);
    return cities && [...cities.filter(isLondon), ...cities.filter((city) => !isLondon(city))];
  });
  protected readonly countries = computed(() => {
    const countries = this.cities()?.flatMap(({ country }) => country ?? []) ?? [];
    return [...new Set(['United Kingdom', ...countries])];
  });
  protected readonly failure = signal<ErrorType | null>(null);

  protected readonly section = signal<'country' | 'city' | undefined>(undefined);
  protected readonly country = signal<string | null | undefined>(undefined);
  protected readonly countryCities = computed(() => this.cities()?.filter(({ country }) => country === this.country()));

  /** The city whose areas are listed. */
  protected readonly city = signal<City | undefined>(undefined);
  protected readonly places = computed((): Place[] => {
    const city = this.city();
    if (!city) return [];
    const areas = this.hideAreas() ? [] : areasToChoose(city);
    // With `multipleChoice`, there is no button for the whole city. So if a city has no areas, list the city itself.
    return this.multipleChoice() && !areas.length ? [city] : areas;
  });

  protected readonly selection = linkedSignal(this.chosen);
  protected readonly selectedCities = computed(() =>
    this.selection().flatMap((place) => (isArea(place) ? [] : place.title!)),
  );

  protected readonly locating = signal(false);
  protected readonly locationOff = signal(false);

  /** Whether the user has opened a country or a city. If so, it stays open when the list of cities is reordered. */
  private touched = false;
  private closed = false;
  private lastOfBar?: City;

  constructor() {
    void this.load();
    effect(() => {
      if (this.cities()) untracked(() => void this.suggest());
    });
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const city = slot(this.store.object$('city'));
    effect(() => {
      if (!this.untilFound() || !city() || this.closed) return;
      this.closed = true;
      // `closeModal` doesn't find a modal that is still opening, so dismiss this one directly.
      void host.closest('ion-modal')?.dismiss();
    });
  }

  ngOnDestroy(): void {
    this.closed = true;
  }

  protected async load(): Promise<void> {
    this.failure.set(null);
    await this.citiesService.getCities();
    if (!this.list()) this.failure.set(ErrorType.NETWORK);
  }

  protected openCountry(country: string): void {
    this.touched = true;
    this.city.set(undefined);
    this.showCountry(country);
  }

  protected openCity(city: City): void {
    if (this.locating()) return;
    this.touched = true;
    this.section.set(undefined);
    this.city.set(city);
    if (this.multipleChoice() || (city.areas?.length && !this.hideAreas())) return;

    this.activate(city, city);
    this.analytics.trackEvent('City Selection', { title: city.title });
    this.trackCountry(city.country);
  }

  protected choose(place: Place): void {
    if (this.locating()) return;
    if (this.multipleChoice()) this.toggle(place);
    else this.activate(place, isArea(place) ? this.city() : place);
  }

  /**
   * Selects a city from the bar. If the user taps the selected city again, the bar emits null: treat this as another
   * tap on that city.
   */
  protected chooseFromBar(city: City | null): void {
    this.lastOfBar = city ?? this.lastOfBar;
    this.choose(this.lastOfBar!);
  }

  protected isSelected(place: Place): boolean {
    return this.selection().some((other) => isSamePlace(other, place));
  }

  protected async chooseAroundMe(): Promise<void> {
    if (this.locating()) return;
    this.analytics.trackEvent('City', { city: 'Current Location' });
    // If the app already shows the user's surroundings, close at once and only update the position.
    const isUpdate = isAroundMe(this.store.getObject('city'));
    if (isUpdate) this.close();
    this.locating.set(true);
    try {
      const found = await this.geolocation.getCurrentPosition(false, true, true);
      if (found) this.goAroundMe(found);
      else if (isUpdate || !this.closed) await this.explainNoPosition(found === null);
    } catch (error) {
      this.logger.error(error, 'chooseAroundMe - Locations List');
      this.close();
    } finally {
      this.locating.set(false);
    }
  }

  /** Closes this modal once: a second call would close another modal. */
  protected close(answer?: Place | Place[] | MainCity): void {
    if (this.closed) return;
    this.closed = true;
    void this.feedback.closeModal(answer);
  }

  /**
   * Opens the list at the city that the user chose last, or otherwise at the nearest city. While the user's position is
   * unknown, this is the city that was nearest in the last run.
   */
  private async suggest(): Promise<void> {
    const saved = await savedMainCity(this.store);
    if (this.touched) return;
    const city =
      saved && !isAroundMe(saved)
        ? sortAreas(saved)
        : (this.nearest() ?? this.cities()?.find(({ title }) => title === saved?.nearestCity));
    this.city.set(city);
    this.showCountry(city ? city.country : 'United Kingdom');
  }

  private nearest(): City | undefined {
    const position = this.store.getObject('position');
    return (position && findNearest(this.cities() ?? [], position)?.city) ?? undefined;
  }

  private showCountry(country: string | null | undefined): void {
    this.section.set('city');
    this.country.set(country);
    if (country) this.analytics.trackEvent('Country', { country });
    this.trackCountry(country);
  }

  private toggle(place: Place): void {
    this.selection.update((places) =>
      this.isSelected(place) ? places.filter((other) => !isSamePlace(other, place)) : [...places, place],
    );
  }

  private activate(place: Place, mainCity?: City): void {
    chooseCity(this.store, place, mainCity);
    this.analytics.trackEvent('City', { city: place.title });
    this.close(place);
  }

  private goAroundMe(found: MainCity): void {
    const nearest = this.nearest();
    if (nearest) {
      const title = nearest.title!;
      chooseCity(this.store, { ...found, displayTitle: title, nearestCity: found.nearestCity ?? title }, nearest);
      trackUserCity(this.analytics, nearest);
    }
    this.close(found);
  }

  private async explainNoPosition(isExplained: boolean): Promise<void> {
    if (!(await this.permissions.checkPermissionsWithAlert('location'))) {
      this.locationOff.set(true);
      void this.feedback.showToast(translate('LOCATION.isOff'), { duration: 3000 });
    } else if (!isExplained) explainMissingPosition(this.feedback);
  }

  private trackCountry(title: string | null | undefined): void {
    if (title) this.analytics.trackEvent('User Country', { title });
  }
}
