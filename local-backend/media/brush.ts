/*
 * Supplies the pictures with colours and repeatable random choices. A Brush passes its key to
 * Chance, picks one palette while it is being constructed, and is then handed from one drawing
 * function to the next. These functions share its sequence of draws, so the order in which they
 * run affects the result.
 */
import { Chance } from '../chance.ts';

/** Colours for one time of day, from the sky to the nearest objects. */
export interface Palette {
  sky: [top: string, middle: string, horizon: string];
  far: string;
  middle: string;
  near: string;
  light: string;
  accent: string;
}

/**
 * The key selects from this list, so adding, removing or moving an entry can give existing
 * pictures other colours.
 */
const palettes: Palette[] = [
  {
    sky: ['#34346b', '#b9607f', '#ffbd8a'],
    far: '#8d5580',
    middle: '#553a6b',
    near: '#2a2145',
    light: '#ffe6bd',
    accent: '#ff8466',
  },
  {
    sky: ['#ef8f6b', '#f9bd88', '#ffeccb'],
    far: '#d98d70',
    middle: '#a65a5c',
    near: '#54304a',
    light: '#fff7e0',
    accent: '#e4572e',
  },
  {
    sky: ['#45437a', '#9683bd', '#f6cdd4'],
    far: '#8b7fb2',
    middle: '#5b5490',
    near: '#2d2a57',
    light: '#fff0e4',
    accent: '#f59a8f',
  },
  {
    sky: ['#0f2a3d', '#25606d', '#8cc3b0'],
    far: '#3a7a80',
    middle: '#1f4f5b',
    near: '#0d2833',
    light: '#fbf0d3',
    accent: '#f2ae72',
  },
  {
    sky: ['#9cc0d6', '#cfe0e3', '#fdeede'],
    far: '#a2bac0',
    middle: '#6c8f97',
    near: '#38555f',
    light: '#fffaf0',
    accent: '#e58a6b',
  },
  {
    sky: ['#4f2342', '#ac455c', '#f8aa8a'],
    far: '#94405a',
    middle: '#632747',
    near: '#33142d',
    light: '#ffe3c4',
    accent: '#ffb454',
  },
  {
    sky: ['#e3b071', '#f1d49c', '#fdf2d8'],
    far: '#c0ab70',
    middle: '#7f8753',
    near: '#414b35',
    light: '#fffbea',
    accent: '#d5653a',
  },
  {
    sky: ['#1a1638', '#4a2f74', '#c864a0'],
    far: '#59387f',
    middle: '#35235d',
    near: '#171030',
    light: '#ffdcea',
    accent: '#ffb56b',
  },
  {
    sky: ['#2f6d92', '#7cbcc6', '#fdebcd'],
    far: '#6aa3ac',
    middle: '#3b7283',
    near: '#1f4456',
    light: '#fff8e6',
    accent: '#f2845c',
  },
  {
    sky: ['#1f4037', '#5e8f76', '#f0d9a8'],
    far: '#6f9a82',
    middle: '#3f6b5a',
    near: '#1b3932',
    light: '#fff3d6',
    accent: '#ef8e5b',
  },
  {
    sky: ['#e58a9b', '#f5bcb5', '#fdeadd'],
    far: '#d08d98',
    middle: '#94596f',
    near: '#4a2d48',
    light: '#fff8f0',
    accent: '#d94f5c',
  },
  {
    sky: ['#20304f', '#5f7396', '#f4c79f'],
    far: '#76839f',
    middle: '#45557a',
    near: '#1c2a47',
    light: '#ffedd2',
    accent: '#f08a4b',
  },
];

/** Chooses the colours and details of a picture, depending on a key. The same key always gives the same picture. */
export class Brush extends Chance {
  /**
   * This initializer runs as soon as Chance's constructor returns, so the palette is picked before
   * a drawing function makes its own draws.
   */
  readonly palette = this.pick(palettes);

  /** Calls `draw` with 0, 1, 2 and so on, and joins the drawings. */
  repeat(count: number, draw: (index: number) => string): string {
    // Indexes are visited in ascending order, which keeps random draws inside `draw` repeatable. A
    // count of 0 gives an empty string. Drawing functions take `repeat` out of the brush and call
    // it alone, so it must not use `this`.
    return Array.from({ length: count }, (_, index) => draw(index)).join('');
  }
}
