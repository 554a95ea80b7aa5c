import { cityPicture, homeCities } from '../home-city/home-cities';

/** Behind the name on the profile: the user's city, London for one without a picture. */
export function headerPicture(city: string | null | undefined, isDark: boolean): string {
  if (city) return cityPicture(homeCities.includes(city) ? city : 'London');
  return isDark ? 'assets/image/dark-profile.jpg' : 'assets/image/onboarding/00.jpg';
}
