import type { TinyColor } from '@ctrl/tinycolor';

/** Returns the text colour that has more contrast on the given background. */
export function textOn(ground: TinyColor): 'black' | 'white' {
  return ground.getLuminance() > 0.179 ? 'black' : 'white';
}
