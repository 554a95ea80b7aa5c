import type { LinkedCard } from 'app/api/models/user';
import { FidelCardStatusPipe } from './fidel-card-status.pipe';

const ago = (hours: number, minutes = 0) => new Date(Date.now() - (hours * 60 + minutes) * 60_000).toISOString();

it.each<{ card: LinkedCard; active: boolean }>([
  { card: { scheme: 'visa', created: ago(0, 1) }, active: true },
  { card: { scheme: 'visa' }, active: true },
  { card: { scheme: 'mastercard', created: ago(71, 59) }, active: false },
  { card: { scheme: 'mastercard', created: ago(72) }, active: true },
  { card: { scheme: 'amex', created: ago(0) }, active: false },
  { card: { scheme: 'amex' }, active: false },
])('the card $card is active: $active', ({ card, active }) => {
  expect(new FidelCardStatusPipe().transform(card)).toEqual({ active });
});
