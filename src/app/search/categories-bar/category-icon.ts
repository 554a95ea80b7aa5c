/*
 * Turns a category's icon name into a drawn icon. The name is looked up in a fixed table of
 * drawings, and the category's type matters only when the table has no match.
 */
import {
  mdiAccountGroup,
  mdiBrush,
  mdiCalendar,
  mdiCamera,
  mdiCoffee,
  mdiDramaMasks,
  mdiEmoticonTongue,
  mdiFerry,
  mdiFlag,
  mdiGlassCocktail,
  mdiGlassFlute,
  mdiHalloween,
  mdiHeart,
  mdiHiking,
  mdiHome,
  mdiMicrophoneVariant,
  mdiMusic,
  mdiPineTree,
  mdiPodiumGold,
  mdiRacingHelmet,
  mdiRocketLaunch,
  mdiSilverwareForkKnife,
  mdiSnowboard,
  mdiUfo,
  mdiUmbrellaBeach,
  mdiUnicornVariant,
  mdiWeatherSunset,
} from '@mdi/js';
import { drawnIcon } from 'app/shared/drawn-icon';
import { CategoryType } from '../categories/category-type';

/**
 * Keys must be written with underscores, since the lookup converts hyphens first; a key with a
 * hyphen would never be found.
 */
const drawings = new Map([
  ['cocktail', mdiGlassCocktail],
  ['camera_retro', mdiCamera],
  ['utensils_alt', mdiSilverwareForkKnife],
  ['paint_brush_alt', mdiBrush],
  ['snowboarding', mdiSnowboard],
  ['heart', mdiHeart],
  ['alicorn', mdiUnicornVariant],
  ['sunset', mdiWeatherSunset],
  ['flag', mdiFlag],
  ['coffee', mdiCoffee],
  ['users', mdiAccountGroup],
  ['user_astronaut', mdiRacingHelmet],
  ['umbrella_beach', mdiUmbrellaBeach],
  ['face_zany', mdiEmoticonTongue],
  ['hiking', mdiHiking],
  ['glass_cheers', mdiGlassFlute],
  ['music', mdiMusic],
  ['podium_star', mdiPodiumGold],
  ['theater_masks', mdiDramaMasks],
  ['tree_christmas', mdiPineTree],
  ['microphone_stand', mdiMicrophoneVariant],
  ['rocket_launch', mdiRocketLaunch],
  ['ship', mdiFerry],
  ['jack_o_lantern', mdiHalloween],
  ['transporter', mdiUfo],
]);

/** The icon for a category. The backend writes icon names with hyphens. */
export function categoryIcon(name: string | null | undefined, type: CategoryType): string {
  // Replaces every hyphen, not just the first: "jack-o-lantern" becomes "jack_o_lantern". A
  // missing name matches no key and gets the default below.
  const drawing = drawings.get(name?.replaceAll('-', '_') ?? '');
  // Unknown names are not an error: venues get the house, and any other type gets the calendar.
  return drawnIcon(drawing ?? (type === CategoryType.ENTITY ? mdiHome : mdiCalendar));
}
