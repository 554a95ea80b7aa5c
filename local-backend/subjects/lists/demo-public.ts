/** The lists that influencers share, by their handle: a title, a description and places. */
export const publicLists: Record<string, [title: string, description: string, ...places: string[]][]> = {
  'mila.eats.first': [
    [
      'Tables worth a haircut',
      'For birthdays, proposals and the end of a bad month.',
      'Otter & Thistle',
      'Salt & Ember',
      'Pearl Diver',
      'The Paper Lantern',
      'Casa Lumen',
      'Candlewick',
    ],
    [
      'Lunches that ruin your afternoon',
      'Clear your calendar first.',
      'Casa Lumen',
      'Saffron Row',
      'Mr Pelican',
      'The Orchard Table',
      'Hare & Vine',
    ],
    [
      'Good food, small bill',
      'Full, happy and still able to take a cab.',
      'Nine Lemons',
      'Marigold Kitchen',
      'Ash & Olive',
      'Little Harbour',
    ],
    [
      'One slow day in the winelands',
      'Start late, choose a driver, end under the oaks.',
      'The Cooperage',
      'Mill Stream Farm',
      'Vintner’s Daughter',
      'Oak & Ember',
    ],
  ],
  'noor.before.nine': [
    [
      'Open before you are',
      'Doors at seven or earlier, smiles included.',
      'Early Bird Roasters',
      'Plum Tree Bakery',
      'Wildflour',
      'Kettle & Crane',
    ],
    ['Breakfast after a late night', 'Quiet corners and strong coffee.', 'The Night Kitchen', 'Sunday Almost'],
  ],
  'jonty.outside': [
    [
      'Sandy feet welcome',
      'Straight from the water to the table.',
      'Driftwood Social',
      'Seventh Wave',
      'Mr Pelican',
      'Plum Tree Bakery',
    ],
    ['Dog says yes', 'Water bowls, shade and no raised eyebrows.', 'Fernhill Lawn', 'Hollow Oak', 'The Long Terrace'],
  ],
  'refilwe.pours': [
    [
      'Wine without the speech',
      'Point at something. It will be good.',
      'Bar Nocturne',
      'Hare & Vine',
      'Vintner’s Daughter',
      'The Cooperage',
    ],
    ['Bubbles before noon', 'It is breakfast if there is toast.', 'Sunday Almost', 'Skyline Nine', 'The Orchard Table'],
  ],
  'sipho.after.dark': [
    ['Where the DJs go on Mondays', 'Good sound, no dress code.', 'Blue Note Cellar', 'Assay', 'The Elevator'],
    ['Sunset to sunrise', 'In this order. Eat something on the way.', 'The Elevator', 'Reef & Rye', 'Blue Note Cellar'],
  ],
  'carla.and.the.kids': [
    ['Chips first', 'Fast kitchens, patient people and room to run.', 'Jacaranda Social', 'Reef & Rye'],
  ],
  'theo.on.the.overground': [
    ['Under the arches', 'Look up, then order.', 'Arch Fifteen', 'Bell & Thread', 'Candlewick'],
  ],
  'ivy.stays.out': [
    ['Bars that know about ice', 'Order what the bartender would.', 'The Glass Pigeon', 'Bell & Thread'],
    ['The last train has gone anyway', 'Comfortable shoes.', 'Yard Four', 'The Glass Pigeon', 'Arch Fifteen'],
  ],
};
