import { cityPicture, homeCities } from '../home-city/home-cities';

/** The picture behind the name on the profile: the user's city, or London for a city without a picture. */
export function headerPicture(city: string | null | undefined, isDark: boolean): string {
  if (city) return cityPicture(homeCities.includes(city) ? city : 'London');
  return isDark ? 'assets/image/dark-profile.jpg' : 'assets/image/onboarding/00.jpg';
}
