import { type Signal, type WritableSignal, linkedSignal } from '@angular/core';
import type { CountryCode } from './country-codes';
import { fullNumber, likelyCountry } from './phone-number';

/** The phone number in a form, and its country. */
export class TypedPhoneNumber {
  /**
   * The country of the current number. It differs from the selected country if the app has found that the number belongs
   * to another one. When the number changes, the selected country returns.
   */
  readonly country: WritableSignal<CountryCode>;
  /** Whether the user has chosen the country from the list. The app then uses it for every number. */
  isCountryChosen = false;

  constructor(
    private readonly text: Signal<string>,
    selected: Signal<CountryCode>,
  ) {
    this.country = linkedSignal({ source: text, computation: () => selected() });
  }

  choose(country: CountryCode): void {
    this.isCountryChosen = true;
    this.country.set(country);
  }

  /** The number with its dial code; null if it is invalid. Rejects if the code that checks numbers can't be loaded. */
  async full(): Promise<string | null> {
    const [text, selected] = [this.text(), this.country()];
    if (this.isCountryChosen) return fullNumber(text, selected);
    const country = await likelyCountry(text, selected);
    // Don't change the country if the user has changed the number or the country meanwhile.
    if (text === this.text() && !this.isCountryChosen) this.country.set(country);
    return fullNumber(text, country);
  }
}
