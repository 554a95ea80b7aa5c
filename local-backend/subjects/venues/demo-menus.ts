import type { Chance } from '../../chance.ts';

type Dish = [title: string, description: string, price: number];

interface Section {
  title: string;
  icon: string;
  description?: string;
  /** The scene of its dishes' pictures. */
  scene?: string;
  dishes: Dish[];
}

const starters: Dish[] = [
  ['Charred leeks', 'Almond cream, burnt butter, lemon crumbs', 85],
  ['House bread', 'Whipped butter and sea salt', 45],
  ['Beetroot tartare', 'Mustard seeds, capers, an egg yolk', 90],
  ['Crisp squid', 'Smoked paprika and a green mayonnaise', 105],
  ['Soup of the day', 'Ask, it depends on the garden', 70],
  ['Warm olives', 'Orange peel and bay leaf', 40],
];
const mains: Dish[] = [
  ['Roast half chicken', 'Lemon, thyme, pan juices and potatoes', 185],
  ['Line fish', 'Brown butter, fennel, new potatoes', 230],
  ['Slow lamb shoulder', 'White beans and salsa verde', 260],
  ['Wild mushroom pie', 'Flaky lid, green salad', 160],
  ['Sirloin', 'Peppercorn sauce and twice-fried chips', 275],
  ['Hand-cut pasta', 'Tomato, basil, a lot of cheese', 150],
  ['Aubergine from the coals', 'Tahini, pomegranate, herbs', 145],
];
const desserts: Dish[] = [
  ['Burnt honey ice cream', 'With a shard of sesame', 70],
  ['Chocolate pot', 'Cherries and cold cream', 80],
  ['Olive oil cake', 'Yoghurt and whatever fruit is ripe', 75],
  ['Cheese plate', 'Three pieces, quince, crackers', 120],
];
const cocktails: Dish[] = [
  ['Blue Hour', 'Gin, butterfly pea, lemon, a cloud', 110],
  ['Smoke Signal', 'Mezcal, grapefruit, agave', 125],
  ['Garden Fence', 'Vodka, cucumber, basil, tonic', 105],
  ['Second Sunrise', 'Rum, passion fruit, bitters', 115],
  ['Rye & Shine', 'Rye whiskey, maple, orange', 130],
  ['Slow Tide', 'Sparkling wine, peach, sea salt', 120],
];
const softDrinks: Dish[] = [
  ['Rhubarb fizz', 'No alcohol, all the fun', 65],
  ['Cold hibiscus tea', 'With mint and lime', 45],
  ['Ginger beer', 'Brewed here, sharp', 50],
];
const barSnacks: Dish[] = [
  ['Smoked almonds', 'Warm and salty', 50],
  ['Anchovy toast', 'Cold butter, hot toast', 75],
  ['Fried olives', 'Stuffed with soft cheese', 65],
  ['Tempura beans', 'A bowl to fight over', 70],
];
const coffees: Dish[] = [
  ['Flat white', 'The house blend', 38],
  ['Filter of the day', 'Ask for the card', 42],
  ['Cortado', 'Small, strong, kind', 35],
  ['Iced cinnamon coffee', 'For warm mornings', 48],
];
const breakfasts: Dish[] = [
  ['Eggs on sourdough', 'Any way you like them', 85],
  ['Shakshuka', 'Still in the pan, with bread', 110],
  ['Ricotta pancakes', 'Berries and maple syrup', 105],
  ['Granola bowl', 'Toasted here, with yoghurt', 75],
  ['Smoked trout bagel', 'Dill, capers, pickled onion', 120],
];
const bakes: Dish[] = [
  ['Butter croissant', 'From seven, until they are gone', 32],
  ['Cardamom bun', 'Sticky', 38],
  ['Lemon tart', 'Sharp and short', 55],
];

const menus: Record<'dishes' | 'drinks' | 'coffee', Section[]> = {
  dishes: [
    { title: 'To start', icon: 'restaurant', scene: 'dish', dishes: starters },
    {
      title: 'Mains',
      icon: 'flame',
      scene: 'dish',
      description: 'Served with bread and a green salad.',
      dishes: mains,
    },
    { title: 'Sweet', icon: 'ice-cream', scene: 'bakery', dishes: desserts },
  ],
  drinks: [
    {
      title: 'Cocktails',
      icon: 'wine',
      scene: 'cocktail',
      description: 'Ask for the drink that is not on the list.',
      dishes: cocktails,
    },
    { title: 'Without alcohol', icon: 'leaf', dishes: softDrinks },
    { title: 'Snacks', icon: 'fast-food', dishes: barSnacks },
  ],
  coffee: [
    { title: 'Coffee', icon: 'cafe', scene: 'coffee', dishes: coffees },
    {
      title: 'Breakfast',
      icon: 'sunny',
      scene: 'brunch',
      description: 'All day, since mornings differ.',
      dishes: breakfasts,
    },
    { title: 'Baked today', icon: 'pizza', scene: 'bakery', dishes: bakes },
  ],
};

/** A menu for a price level; prices are rounded to what a person would print. */
export function menuFor(type: keyof typeof menus, id: string, price: number, currencyCode: string, choose: Chance) {
  const rate = currencyCode === 'ZAR' ? 1 : 0.07;
  const priced = (amount: number) => Math.round(amount * rate * (0.6 + price * 0.25) * 2) / 2;
  return {
    id: `menu-${id}`,
    title: type === 'dishes' ? 'The menu' : type === 'drinks' ? 'The bar list' : 'All day',
    status: 'ACTIVE',
    sections: menus[type].map(({ title, icon, description, scene, dishes }, position) => ({
      id: `${position}`,
      title,
      icon,
      description,
      type: 'FOOD',
      status: 'ACTIVE',
      items: choose.pickSome(dishes, 5).map(([name, text, amount], index) => ({
        title: name,
        description: text,
        price: priced(amount),
        image: scene && `${scene} ${name.toLowerCase()}.jpg`,
        offerPrice: index === 3 ? priced(amount * 0.8) : null,
      })),
    })),
  };
}
