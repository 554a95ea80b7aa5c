/*
 * Checks that `withPictures` spreads the pictures over the topics and keeps those already shown.
 */
import { withPictures } from './topic-picture';

it('gives topics with the same venue different pictures, as long as there are enough', () => {
  const findings = [['bar', 'door'], ['bar', 'door'], ['bar', 'door'], []].map((images) => ({ topic: {}, images }));
  expect(withPictures(findings).map(({ image }) => image)).toEqual(['bar', 'door', 'bar', null]);
});

it('keeps the pictures of topics when their order changes', () => {
  const findings = ['new', 'beer', 'wine'].map((id) => ({ topic: { id }, images: ['bar', 'door', 'table'] }));
  const shown = [
    { id: 'wine', image: 'bar' },
    { id: 'beer', image: 'gone' },
  ];
  // `wine` reserves `bar` before any choice is made, so `new` gets `door`. `gone` is no longer on
  // offer, so `beer` takes `table`.
  expect(withPictures(findings, shown).map(({ image }) => image)).toEqual(['door', 'table', 'bar']);
});
