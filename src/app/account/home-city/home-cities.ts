/** The cities that a user can choose as their home city. The user's record contains the city's title. */
export const homeCities = ['London', 'Liverpool', 'Brighton', 'Bristol', 'Manchester', 'Dubai', 'Cape Town'];

/** The picture for "Cape Town" is "CapeTown.jpg". */
export const cityPicture = (city: string) => `assets/image/city/${city.replaceAll(/\s+/g, '')}.jpg`;
