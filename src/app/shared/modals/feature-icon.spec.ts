/*
 * Runs `featureIcon` on known, unknown, missing and incomplete icons, and compares each result
 * with the drawing expected for it.
 */
import { mdiAccountMusic, mdiCheck, mdiUmbrellaBeach, mdiWifi } from '@mdi/js';
import { drawnIcon } from '../drawn-icon';
import { featureIcon } from './feature-icon';

// The name is the second element, and its hyphen becomes an underscore: "user-music" is looked up
// as "user_music". "constructor" would find an inherited member if the drawings were in a plain
// object instead of a `Map`.
it.each([
  { what: 'the icon "wifi"', icon: ['fal', 'wifi'], drawing: mdiWifi },
  { what: 'the icon "umbrella-beach"', icon: ['fal', 'umbrella-beach'], drawing: mdiUmbrellaBeach },
  { what: 'the icon "user-music"', icon: ['fal', 'user-music'], drawing: mdiAccountMusic },
  { what: 'a check mark for an unknown icon', icon: ['fal', 'user-music-note'], drawing: mdiCheck },
  { what: 'a check mark for "constructor"', icon: ['fal', 'constructor'], drawing: mdiCheck },
  { what: 'a check mark without an icon', icon: undefined, drawing: mdiCheck },
  { what: 'a check mark for an empty icon', icon: [], drawing: mdiCheck },
  { what: 'null for an icon without a name', icon: ['fal'], drawing: null },
  { what: 'null for an icon with an empty name', icon: ['fal', ''], drawing: null },
])('returns $what', ({ icon, drawing }) => {
  // A null `drawing` stays null here instead of being passed to `drawnIcon`.
  expect(featureIcon({ icon })).toBe(drawing && drawnIcon(drawing));
});
