import { Component, booleanAttribute, computed, input, output } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { titleCase } from 'app/core/utils/helpers/text';
import { SharedModule } from 'app/shared/shared.module';
import { valueName } from '../value-name';

/** The price in dollar signs, from "$" to "$$$$"; empty for any other value. */
const priceText = (price?: string | number | null) => ['', '$', '$$', '$$$', '$$$$'][Number(price)];

/** The actions that a tap on the search bar can ask for. */
export enum SearchBarEvent {
  FILTER,
  BACK,
  SEARCH,
  QRCODE,
}

/** The search bar in a page's header. It shows the place that the page searches, and its filters. */
@Component({
  selector: 'search-bar',
  imports: [SharedModule],
  templateUrl: './search-bar.component.html',
  styleUrl: './search-bar.component.scss',
})
export class SearchBarComponent {
  readonly city = input<string | null>();

  readonly category = input<string | null>();
  readonly subCategory = input<string | null>();
  readonly dates = input<string | null>();
  /** From "1" for the cheapest venues to "4". */
  readonly price = input<string | number | null>();
  readonly cuisine = input<string | null>();
  readonly dietryOption = input<string | null>();
  readonly vibe = input<string | null>();
  readonly acceptWalkIns = input<boolean | null>();
  readonly openNow = input<unknown>();

  /** In kilometres. Shown only while the nearest results come first. */
  readonly distance = input<number | null>();
  readonly orderBy = input<string | null>();

  readonly showQR = input(false, { transform: booleanAttribute });
  readonly isSearching = input(false, { transform: booleanAttribute });

  readonly searchEvent = output<SearchBarEvent>();

  protected readonly where = computed(() => {
    const city = this.city();
    if (!city) return translate('SEARCH.hint');
    return city === 'around me' ? translate('SEARCH.aroundMe') : titleCase(city);
  });

  protected readonly isFiltered = computed(() =>
    [
      this.category(),
      this.subCategory(),
      this.dates(),
      this.price(),
      this.cuisine(),
      this.dietryOption(),
      this.vibe(),
      this.acceptWalkIns(),
      this.openNow(),
    ].some((filter) => !!filter),
  );
  protected readonly summary = computed(() =>
    [
      this.category(),
      this.subCategory(),
      this.dates(),
      priceText(this.price()),
      ...[this.cuisine(), this.dietryOption(), this.vibe()].map((value) => value && valueName(value)),
      this.orderBy() === 'location' && this.distance() && `${this.distance()}Km`,
    ]
      .filter((text) => !!text)
      .join(' • '),
  );

  protected onStartButton(): void {
    this.searchEvent.emit(this.isSearching() ? SearchBarEvent.BACK : SearchBarEvent.SEARCH);
  }

  protected onMiddle(): void {
    this.searchEvent.emit(SearchBarEvent.SEARCH);
  }

  protected onEndButton(): void {
    this.searchEvent.emit(this.showQR() ? SearchBarEvent.QRCODE : SearchBarEvent.FILTER);
  }
}
