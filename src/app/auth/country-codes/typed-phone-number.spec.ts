/*
 * Checks which country a typed number ends up with, and that a slow check never overrides what the
 * user did meanwhile. Each case builds its own `TypedPhoneNumber` from two signals.
 */
import { signal } from '@angular/core';
import { COUNTRY_CODES, type CountryCode } from './country-codes';
import { TypedPhoneNumber } from './typed-phone-number';

const [southAfrica, us] = ['ZA', 'US'].map((code) => COUNTRY_CODES.find((row) => row.code === code)!);
const home = '213 373 4253'; // valid in the US, which is the country of the test browser's language

/**
 * Returns the text's signal too, so that a test can go on typing after the number has been
 * created.
 */
function typed(text: string, selected: CountryCode) {
  const field = signal(text);
  return { field, number: new TypedPhoneNumber(field, signal(selected)) };
}

describe('TypedPhoneNumber', () => {
  // `full` moves the country to the US for this number. The new text then resets the linked signal
  // to the selected South Africa, even before `full` runs again.
  it('takes the country of the phone’s language for one number only', async () => {
    const { field, number } = typed(home, southAfrica);
    expect(await number.full()).toBe('+12133734253');
    expect(number.country()).toBe(us);
    field.set('082 111 0001');
    expect(number.country()).toBe(southAfrica);
    expect(await number.full()).toBe('+27821110001');
  });

  // The same digits now get +27, since `full` skips the guess once the user has chosen.
  it('keeps the preselected country if the user has chosen it from the list', async () => {
    const { number } = typed(home, southAfrica);
    await number.full();
    number.choose(southAfrica);
    expect(await number.full()).toBe('+272133734253');
    expect(number.country()).toBe(southAfrica);
  });

  // `full` reads the text and the country before its first `await`, and the change comes while it
  // waits. Awaiting `check` before the change would no longer test this: the guess would already
  // have set the US.
  it.each<[string, (typed: { field: { set(text: string): void }; number: TypedPhoneNumber }) => void]>([
    ['changes the number', ({ field }) => field.set('082')],
    ['chooses the country', ({ number }) => number.choose(southAfrica)],
  ])('keeps the country if the user %s during the check', async (_, change) => {
    const entry = typed(home, southAfrica);
    const check = entry.number.full();
    change(entry);
    await check;
    expect(entry.number.country()).toBe(southAfrica);
  });
});
