/** The cities that a user can choose as their home, by the titles that are saved in records. */
export const homeCities = ['London', 'Liverpool', 'Brighton', 'Bristol', 'Manchester', 'Dubai', 'Cape Town'];

/** The picture for "Cape Town" is "CapeTown.jpg". */
export const cityPicture = (city: string) => `assets/image/city/${city.replaceAll(/\s+/g, '')}.jpg`;
