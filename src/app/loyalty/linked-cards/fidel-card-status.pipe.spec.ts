/*
 * Checks from when a linked card counts as active: a Visa card at once, even without a date, and
 * others only once 72 hours have passed since linking.
 */
import type { LinkedCard } from 'app/api/models/user';
import { FidelCardStatusPipe } from './fidel-card-status.pipe';

/**
 * Gives the ISO time that lies this far in the past. For example, ago(71, 59) is 4,319 minutes
 * ago, one minute short of the 72 hours.
 */
const ago = (hours: number, minutes = 0) => new Date(Date.now() - (hours * 60 + minutes) * 60_000).toISOString();

it.each<{ name: string; card: LinkedCard; active: boolean }>([
  { name: 'a Visa card linked a minute ago', card: { scheme: 'visa', created: ago(0, 1) }, active: true },
  { name: 'a Visa card without a date', card: { scheme: 'visa' }, active: true },
  { name: 'a Mastercard linked 71:59 hours ago', card: { scheme: 'mastercard', created: ago(71, 59) }, active: false },
  { name: 'a Mastercard linked 72 hours ago', card: { scheme: 'mastercard', created: ago(72) }, active: true },
  { name: 'an Amex card linked just now', card: { scheme: 'amex', created: ago(0) }, active: false },
  { name: 'an Amex card without a date', card: { scheme: 'amex' }, active: false },
])('$name is active: $active', ({ card, active }) => {
  expect(new FidelCardStatusPipe().transform(card)).toEqual({ active });
});
