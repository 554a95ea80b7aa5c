/*
 * Holds a fixed stock of dishes and turns it into a menu for one venue. The type of menu selects
 * the sections, and the caller's `Chance` selects dishes from each section's list. The amounts in
 * the lists are base prices, which are scaled by currency and price level only when a menu is
 * made, so the lists are shared by all venues and stay unchanged.
 */
import type { Chance } from '../../chance.ts';

/** `scene` selects the drawing for the dish's picture. If missing, the dish has no picture. */
type Dish = [title: string, description: string, price: number, scene?: string];

/**
 * `menuFor` copies all fields but `dishes` as they are. Instead of the whole list, the menu gets
 * `items`, a selection from it.
 */
interface Section {
  title: string;
  icon: string;
  description?: string;
  dishes: Dish[];
}

/**
 * The amounts here and in the lists below are in rand, before the factor for the price level:
 * `menuFor` uses the rate 1 for ZAR.
 */
const starters: Dish[] = [
  ['Charred leeks', 'Almond cream, burnt butter, lemon crumbs', 85, 'salad'],
  ['House bread', 'Whipped butter and sea salt', 45, 'bread'],
  ['Beetroot tartare', 'Mustard seeds, capers, an egg yolk', 90, 'salad'],
  ['Crisp squid', 'Smoked paprika and a green mayonnaise', 105, 'squid'],
  ['Soup of the day', 'Ask, it depends on the garden', 70, 'soup'],
  ['Warm olives', 'Orange peel and bay leaf', 40, 'olives'],
];
/**
 * `menuFor` asks for five dishes per section, so a list with more than five, like this one with
 * seven, lets venues differ in what they serve.
 */
const mains: Dish[] = [
  ['Roast half chicken', 'Lemon, thyme, pan juices and potatoes', 185, 'chicken'],
  ['Line fish', 'Brown butter, fennel, new potatoes', 230, 'fish'],
  ['Slow lamb shoulder', 'White beans and salsa verde', 260, 'steak'],
  ['Wild mushroom pie', 'Flaky lid, green salad', 160, 'tart'],
  ['Sirloin', 'Peppercorn sauce and twice-fried chips', 275, 'steak'],
  ['Hand-cut pasta', 'Tomato, basil, a lot of cheese', 150, 'pasta'],
  ['Aubergine from the coals', 'Tahini, pomegranate, herbs', 145, 'salad'],
];
const desserts: Dish[] = [
  ['Burnt honey ice cream', 'With a shard of sesame', 70, 'icecream'],
  ['Chocolate pot', 'Cherries and cold cream', 80, 'tart'],
  ['Olive oil cake', 'Yoghurt and whatever fruit is ripe', 75, 'tart'],
  ['Cheese plate', 'Three pieces, quince, crackers', 120, 'cheese'],
];
const gardenStarters: Dish[] = [
  ['Smoked carrots', 'Almond cream, lemon crumbs', 80, 'salad'],
  ['Warm flatbread', 'Tahini and crushed seeds', 55, 'bread'],
  ['Roast tomato soup', 'Basil oil, toasted crumbs', 70, 'soup'],
  ['Marinated olives', 'Orange peel and bay leaf', 40, 'olives'],
];
const gardenMains: Dish[] = [
  ['Aubergine from the fire', 'Tahini, pomegranate, herbs', 145, 'salad'],
  ['Pasta of the house', 'Slow tomatoes, basil, crisp capers', 140, 'pasta'],
  ['Marigold pizza', 'Peppers, olives, cashew cream', 135, 'pizza'],
  ['Chestnut pie', 'Flaky lid, mushrooms, red wine', 155, 'tart'],
];
const gardenDesserts: Dish[] = [
  ['Coconut ice cream', 'With a shard of sesame', 65, 'icecream'],
  ['Plum tart', 'Oat cream and a little thyme', 75, 'tart'],
];
const cocktails: Dish[] = [
  ['Blue Hour', 'Gin, butterfly pea, lemon, a cloud', 110, 'cocktail'],
  ['Smoke Signal', 'Mezcal, grapefruit, agave', 125, 'cocktail'],
  ['Garden Fence', 'Vodka, cucumber, basil, tonic', 105, 'cocktail'],
  ['Second Sunrise', 'Rum, passion fruit, bitters', 115, 'cocktail'],
  ['Rye & Shine', 'Rye whiskey, maple, orange', 130, 'cocktail'],
  ['Slow Tide', 'Sparkling wine, peach, sea salt', 120, 'cocktail'],
];
/**
 * Without a scene, `image` becomes undefined in `menuFor`, so these drinks are listed without a
 * picture. The same goes for the bar snacks.
 */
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
  ['Flat white', 'The house blend', 38, 'coffee'],
  ['Filter of the day', 'Ask for the card', 42, 'coffee'],
  ['Cortado', 'Small, strong, kind', 35, 'coffee'],
  ['Iced cinnamon coffee', 'For warm mornings', 48, 'coffee'],
];
const breakfasts: Dish[] = [
  ['Eggs on sourdough', 'Any way you like them', 85, 'brunch'],
  ['Shakshuka', 'Still in the pan, with bread', 110, 'brunch'],
  ['Ricotta pancakes', 'Berries and maple syrup', 105, 'brunch'],
  ['Granola bowl', 'Toasted here, with yoghurt', 75, 'brunch'],
  ['Smoked trout bagel', 'Dill, capers, pickled onion', 120, 'brunch'],
];
const bakes: Dish[] = [
  ['Butter croissant', 'From seven, until they are gone', 32, 'bakery'],
  ['Cardamom bun', 'Sticky', 38, 'bakery'],
  ['Lemon tart', 'Sharp and short', 55, 'tart'],
];

/**
 * The keys are the types that `menuFor` accepts. The order of the sections matters twice: the
 * position becomes the section's id, and each section draws from the same `Chance`, so moving one
 * changes the dishes picked after it.
 */
const menus: Record<'dishes' | 'garden' | 'drinks' | 'coffee', Section[]> = {
  dishes: [
    { title: 'To start', icon: 'restaurant', dishes: starters },
    {
      title: 'Mains',
      icon: 'flame',
      description: 'Served with bread and a green salad.',
      dishes: mains,
    },
    { title: 'Sweet', icon: 'ice-cream', dishes: desserts },
  ],
  garden: [
    { title: 'To start', icon: 'leaf', dishes: gardenStarters },
    { title: 'Mains', icon: 'flame', description: 'Everything here grew. Nothing here ran.', dishes: gardenMains },
    { title: 'Sweet', icon: 'ice-cream', dishes: gardenDesserts },
  ],
  drinks: [
    {
      title: 'Cocktails',
      icon: 'wine',
      description: 'Ask for the drink that is not on the list.',
      dishes: cocktails,
    },
    { title: 'Without alcohol', icon: 'leaf', dishes: softDrinks },
    { title: 'Snacks', icon: 'fast-food', dishes: barSnacks },
  ],
  coffee: [
    { title: 'Coffee', icon: 'cafe', dishes: coffees },
    {
      title: 'Breakfast',
      icon: 'sunny',
      description: 'All day, since mornings differ.',
      dishes: breakfasts,
    },
    { title: 'Baked today', icon: 'pizza', dishes: bakes },
  ],
};

/**
 * Needs the same keys as `menus`, because `menuFor` looks up both with the same type.
 */
const titles = { dishes: 'The menu', garden: 'The menu', drinks: 'The bar list', coffee: 'All day' };

/** Creates a menu for a venue with a price level from 1 to 4. Prices are rounded to 0.5. */
export function menuFor(type: keyof typeof menus, id: string, price: number, currencyCode: string, choose: Chance) {
  // Every currency other than ZAR gets the same rate, whatever its real value.
  const rate = currencyCode === 'ZAR' ? 1 : 0.07;
  // The level scales the amount by 0.85 at level 1 up to 1.6 at level 4. For example, 85 at level
  // 2 is 85 × 1.1 = 93.5 in ZAR. In another currency it is 85 × 0.07 × 1.1 = 6.545, which is
  // doubled to 13.09, rounded to 13 and halved to 6.5.
  const priced = (amount: number) => Math.round(amount * rate * (0.6 + price * 0.25) * 2) / 2;
  // The fourth item of a section is on offer at 80% of its amount, so a section with fewer than
  // four items has no offer. The discount is taken before the rounding: 45 in ZAR at level 2 costs
  // 49.5, and its offer is 36 × 1.1 = 39.6, rounded to 39.5. Section ids are only unique within
  // one menu.
  return {
    id: `menu-${id}`,
    title: titles[type],
    status: 'ACTIVE',
    sections: menus[type].map(({ title, icon, description, dishes }, position) => ({
      id: `${position}`,
      title,
      icon,
      description,
      type: 'FOOD',
      status: 'ACTIVE',
      items: choose.pickSome(dishes, 5).map(([name, text, amount, scene], index) => ({
        title: name,
        description: text,
        price: priced(amount),
        image: scene && `${scene} ${name.toLowerCase()} ${id}.jpg`,
        offerPrice: index === 3 ? priced(amount * 0.8) : null,
      })),
    })),
  };
}
