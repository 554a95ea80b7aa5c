import type { TinyColor } from '@ctrl/tinycolor';

/** The colour of a text on a ground of the given colour: the one of the two that has more contrast. */
export function textOn(ground: TinyColor): 'black' | 'white' {
  return ground.getLuminance() > 0.179 ? 'black' : 'white';
}
