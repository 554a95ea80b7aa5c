/*
 * Turns a picture key into a complete SVG document. The key's first word finds a scene function,
 * and a brush seeded with the key supplies its palette and random details. The result combines the
 * shared definitions, the scene and an optional label, in that order. `paints` is exported because
 * other code that builds its own SVG around a scene needs the same definitions.
 */
import { Brush } from './brush.ts';
import { runnerUp, shortListed, winner } from './scenes/award.ts';
import { bakery } from './scenes/bakery.ts';
import { beach } from './scenes/beach.ts';
import { beer } from './scenes/beer.ts';
import { bistro } from './scenes/bistro.ts';
import { brunch } from './scenes/brunch.ts';
import { mountain, skyline } from './scenes/city.ts';
import { cocktail } from './scenes/cocktail.ts';
import { coffee } from './scenes/coffee.ts';
import { dance } from './scenes/dance.ts';
import { dinner } from './scenes/dinner.ts';
import { dishes } from './scenes/dishes.ts';
import { gallery } from './scenes/gallery.ts';
import { grill } from './scenes/grill.ts';
import { logo } from './scenes/logo.ts';
import { market } from './scenes/market.ts';
import { menu } from './scenes/menu.ts';
import { picnic } from './scenes/picnic.ts';
import { portrait } from './scenes/portrait.ts';
import { rooftop } from './scenes/rooftop.ts';
import { stage } from './scenes/stage.ts';
import { sushi } from './scenes/sushi.ts';
import { table } from './scenes/table.ts';
import { terrace } from './scenes/terrace.ts';
import { theatre } from './scenes/theatre.ts';
import { vineyard } from './scenes/vineyard.ts';
import { wine } from './scenes/wine.ts';
import { height, rectangle, width } from './shapes.ts';

/**
 * The property names are the words that a key can begin with, so renaming one changes which keys
 * work. The entries after `...dishes` win if a dish has the same name.
 */
const scenes = {
  bakery,
  beach,
  beer,
  bistro,
  brunch,
  cocktail,
  coffee,
  dance,
  dinner,
  gallery,
  grill,
  logo,
  market,
  menu,
  mountain,
  picnic,
  portrait,
  rooftop,
  skyline,
  stage,
  sushi,
  table,
  terrace,
  theatre,
  vineyard,
  wine,
  ...dishes,

  // The app requests the pictures of awards by these names.
  winner,
  awardswinner: shortListed,
  runnerup: runnerUp,
};

/**
 * These scenes are cropped to a square from the middle of the drawing. The names must match those
 * in `scenes`.
 */
const squares = ['logo', 'portrait', 'winner', 'awardswinner', 'runnerup'];

/** The app shows this picture for a venue without pictures. */
const defaultPicture = 'Dezodidavezed-1620934984927.jpeg';

/**
 * Draws the picture for a key such as "cocktail the blue room 2.jpg". The first word selects the scene, the whole key
 * its colours and details. Returns undefined if there is no such scene.
 */
export function drawPicture(key: string, size: number, label?: string): string | undefined {
  // The word must be in lower case and end at a word boundary: "coffee-2.jpg" gives "coffee", but
  // "coffee2.jpg" gives no match.
  const [, name] = /^([a-z]+)\b/.exec(key === defaultPicture ? 'bistro' : key) ?? [];
  // A key without a match leaves `name` undefined, which ends here too. `hasOwn` ignores inherited
  // properties, so a key such as "constructor" doesn't count as a scene.
  if (!Object.hasOwn(scenes, name)) return undefined;
  // The brush gets the original key, so the default picture has its own colours although it
  // borrows the bistro scene.
  const brush = new Brush(key);
  const drawing = scenes[name as keyof typeof scenes](brush);
  const isSquare = squares.includes(name);
  // If the drawing is 800 by 600, a square starts at x = 100 and is 600 wide. At a size of 1200, a
  // square picture is 1200 high and a normal one 900.
  const viewBox = isSquare ? `${(width - height) / 2} 0 ${height} ${height}` : `0 0 ${width} ${height}`;
  const shownHeight = isSquare ? size : Math.round((size * height) / width);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${shownHeight}" viewBox="${viewBox}">${paints(brush)}${drawing}${label ? written(label) : ''}</svg>`;
}

function written(label: string): string {
  // `<` and `&` would start a tag or an entity and break the SVG, so they become spaces.
  const text = label.replace(/[<&]/g, ' ');
  return `${rectangle(0, 250, width, 60, '#000', 'opacity="0.6"')}<text x="400" y="290" font-size="28" text-anchor="middle" fill="#fff">${text}</text>`;
}

/** The gradients and the blur filter that the scenes share. */
export function paints({ palette }: Brush): string {
  const { sky, middle, near, light, accent } = palette;
  // The opacity is 1 only if it is left out. An explicit 0, as in `fall`, stays 0 and makes that
  // end transparent.
  const stops = (...colours: [offset: number, colour: string, opacity?: number][]) =>
    colours
      .map(
        ([offset, colour, opacity = 1]) =>
          `<stop offset="${offset}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
      )
      .join('');
  const downwards = (id: string, content: string) =>
    `<linearGradient id="${id}" x2="0" y2="1">${content}</linearGradient>`;
  // Scenes refer to these ids by name, as in `url(#glow)`, so renaming one breaks the fills that
  // use it. The filter's area is larger than the shape, because the blur would otherwise be cut
  // off at the shape's edges.
  return `<defs>${[
    downwards('sky', stops([0, sky[0]], [0.42, sky[1]], [0.78, sky[2]])),
    downwards('room', stops([0, near], [0.8, middle])),
    downwards('stage', stops([0, sky[0], 0.9], [0.8, sky[1], 0.8])),
    downwards('fall', stops([0, near, 0], [1, near, 0.45])),
    downwards('deep', stops([0, near, 0.2], [1, near])),
    downwards('beam', stops([0, light, 0.9], [1, light, 0])),
    downwards('drink', stops([0, light, 0.85], [0.35, accent, 0.85], [1, accent])),
    `<radialGradient id="glow">${stops([0, light, 0.9], [0.3, light, 0.4], [1, light, 0])}</radialGradient>`,
    '<filter id="soft" x="-60%" y="-30%" width="220%" height="160%"><feGaussianBlur stdDeviation="7"/></filter>',
  ].join('')}</defs>`;
}
