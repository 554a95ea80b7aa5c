import { withPictures } from './topic-picture';

it('gives topics that lead to the same venue different pictures, for as long as there are any', () => {
  const findings = [['bar', 'door'], ['bar', 'door'], ['bar', 'door'], []].map((images) => ({ topic: {}, images }));
  expect(withPictures(findings).map(({ image }) => image)).toEqual(['bar', 'door', 'bar', null]);
});
