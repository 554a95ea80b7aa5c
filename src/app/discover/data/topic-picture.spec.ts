import { withPictures } from './topic-picture';

it('gives topics that lead to the same venue different pictures, for as long as there are any', () => {
  const findings = [['bar', 'door'], ['bar', 'door'], ['bar', 'door'], []].map((images) => ({ topic: {}, images }));
  expect(withPictures(findings).map(({ image }) => image)).toEqual(['bar', 'door', 'bar', null]);
});

it('keeps the pictures that topics show already, whatever their order is now', () => {
  const findings = ['new', 'beer', 'wine'].map((id) => ({ topic: { id }, images: ['bar', 'door', 'table'] }));
  const shown = [
    { id: 'wine', image: 'bar' },
    { id: 'beer', image: 'gone' },
  ];
  expect(withPictures(findings, shown).map(({ image }) => image)).toEqual(['door', 'table', 'bar']);
});
