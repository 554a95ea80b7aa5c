import { mdiAccountMusic, mdiCheck, mdiUmbrellaBeach, mdiWifi } from '@mdi/js';
import { drawnIcon } from '../drawn-icon';
import { featureIcon } from './feature-icon';

it.each([
  { icon: ['fal', 'wifi'], drawing: mdiWifi },
  { icon: ['fal', 'umbrella-beach'], drawing: mdiUmbrellaBeach },
  { icon: ['fal', 'user-music'], drawing: mdiAccountMusic },
  { icon: ['fal', 'user-music-note'], drawing: mdiCheck },
  { icon: ['fal', 'constructor'], drawing: mdiCheck },
  { icon: undefined, drawing: mdiCheck },
  { icon: [], drawing: mdiCheck },
  { icon: ['fal'], drawing: null },
  { icon: ['fal', ''], drawing: null },
])('returns the drawing for the icon $icon', ({ icon, drawing }) => {
  expect(featureIcon({ icon })).toBe(drawing && drawnIcon(drawing));
});
