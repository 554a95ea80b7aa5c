/** The cities that a user can be at home in, by the titles that records keep. */
export const homeCities = ['London', 'Liverpool', 'Brighton', 'Bristol', 'Manchester', 'Dubai', 'Cape Town'];

/** "Cape Town" is in "CapeTown.jpg". */
export const cityPicture = (city: string) => `assets/image/city/${city.replaceAll(/\s+/g, '')}.jpg`;
