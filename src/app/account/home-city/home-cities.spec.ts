/// <reference types="node" />
import { existsSync } from 'node:fs';
import { cityPicture, homeCities } from './home-cities';

it('each home city has its picture', () => {
  // The path is relative, so the test has to run from the folder that contains src.
  expect(homeCities.filter((city) => !existsSync(`src/${cityPicture(city)}`))).toEqual([]);
});
