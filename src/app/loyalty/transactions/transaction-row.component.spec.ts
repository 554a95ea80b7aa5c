/*
 * Renders a row for five kinds of transactions and compares its visible texts, in the order of the
 * page, with a list.
 */
import { TestBed } from '@angular/core/testing';
import type { CardTransactions } from 'app/api/models/card-transaction';
import { setIcons } from 'app/core/icons';
import { TransactionRowComponent } from './transaction-row.component';

setIcons();

const created = '2026-03-05T12:00:00.000Z';
const brand = { name: 'Night Garden Bars' };
/**
 * `cleared` is left out here, so the row counts this payment as pending unless a case adds
 * `cleared: true`.
 */
const payment = { type: 'SPEND', amount: 412.5, currency: 'ZAR', created, brand };
const spending = { type: 'POINTS_SPEND', amount: 150, created, brand };

it.each<{ name: string; transaction: CardTransactions; texts: string[] }>([
  {
    name: 'a payment',
    transaction: { ...payment, cleared: true, entity: { title: 'Foxglove' } },
    texts: ['Foxglove', '412.5 ZAR', 'Night Garden Bars', '5 Mar'],
  },
  {
    name: 'a pending payment without amount or date',
    transaction: { ...payment, entity: { title: 'Foxglove' } },
    texts: ['Foxglove', 'Pending', 'Night Garden Bars'],
  },
  {
    name: 'a payment whose venue was deleted',
    transaction: { ...payment, cleared: true, entity: null },
    texts: ['Night Garden Bars', '412.5 ZAR', '5 Mar'],
  },
  {
    name: 'points spent, which are never pending',
    transaction: spending,
    texts: ['Night Garden Bars', '−150 Points', 'Points spent', '5 Mar'],
  },
  {
    name: 'zero points spent at an unknown place',
    transaction: { ...spending, amount: 0, brand: null },
    texts: ['Points Spent', '0 Points', 'Points spent', '5 Mar'],
  },
])('shows $name', async ({ transaction, texts }) => {
  const fixture = TestBed.createComponent(TransactionRowComponent);
  fixture.componentRef.setInput('transaction', transaction);
  await fixture.whenStable();
  const parts = (fixture.nativeElement as HTMLElement).querySelectorAll('h2, .amount, p, ion-badge');
  // Whitespace of the template, non-breaking spaces included, becomes one plain space, so the
  // expected texts needn't follow the template's layout.
  const shown = Array.from(parts, ({ textContent }) => textContent.replace(/\s+/g, ' ').trim());
  // Empty texts are dropped, such as the business's name when the title already shows it. The row
  // with a deleted venue therefore lists "Night Garden Bars" only once.
  expect(shown.filter(Boolean)).toEqual(texts);
});
