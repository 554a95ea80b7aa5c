import {
  mdiAccountMusic,
  mdiBabyCarriage,
  mdiBullseyeArrow,
  mdiCheck,
  mdiCoffee,
  mdiFaucet,
  mdiFire,
  mdiGamepadVariant,
  mdiGlassCocktail,
  mdiHumanMaleFemale,
  mdiImageFilterHdr,
  mdiMusicNote,
  mdiParking,
  mdiPaw,
  mdiPowerSocketEu,
  mdiSeat,
  mdiShowerHead,
  mdiSilverwareForkKnife,
  mdiSoccer,
  mdiSofa,
  mdiSwim,
  mdiTableTennis,
  mdiTent,
  mdiTree,
  mdiUmbrellaBeach,
  mdiWheelchair,
  mdiWhiteBalanceSunny,
  mdiWifi,
} from '@mdi/js';
import type { Feature } from 'app/api/models/page-sections';
import { drawnIcon } from '../drawn-icon';

const drawings = new Map([
  ['wifi', mdiWifi],
  ['parking', mdiParking],
  ['mountain', mdiImageFilterHdr],
  ['umbrella_beach', mdiUmbrellaBeach],
  ['cocktail', mdiGlassCocktail],
  ['utensils', mdiSilverwareForkKnife],
  ['music', mdiMusicNote],
  ['user_music', mdiAccountMusic],
  ['sun', mdiWhiteBalanceSunny],
  ['swimmer', mdiSwim],
  ['coffee', mdiCoffee],
  ['restroom', mdiHumanMaleFemale],
  ['futbol', mdiSoccer],
  ['baby_carriage', mdiBabyCarriage],
  ['paw', mdiPaw],
  ['outlet', mdiPowerSocketEu],
  ['shower', mdiShowerHead],
  ['campground', mdiTent],
  ['faucet_drip', mdiFaucet],
  ['couch', mdiSofa],
  ['fire', mdiFire],
  ['wheelchair', mdiWheelchair],
  ['bullseye_arrow', mdiBullseyeArrow],
  ['table_tennis', mdiTableTennis],
  ['gamepad_alt', mdiGamepadVariant],
  ['tree', mdiTree],
  ['chair', mdiSeat],
]);

/**
 * Returns the icon of a feature, such as Wi-Fi. Returns a check mark if the feature has no icon or an unknown one. Null
 * only if the record is incomplete: its `icon` lacks the name.
 */
export function featureIcon({ icon }: Feature): string | null {
  if (!icon?.length) return drawnIcon(mdiCheck);
  const name = icon[1];
  return name ? drawnIcon(drawings.get(name.replace('-', '_')) ?? mdiCheck) : null;
}
