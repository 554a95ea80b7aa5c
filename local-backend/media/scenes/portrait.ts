/*
 * Builds a faceless bust in layers, with the hair split in two so that part lies behind the head
 * and part in front. Skin is picked first because it limits the choice of hair colour, and the
 * hairstyle function then turns that colour into both layers.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, rectangle, shape } from '../shapes.ts';

const lightSkins = ['#f2cda9', '#e0a878', '#c68655'];
/**
 * A tone listed here is matched by its exact string and gets dark hair only; other tones choose
 * from both hair lists.
 */
const darkSkins = ['#9a613c', '#7b4a30'];
const darkHair = ['#2a1d1a', '#3a2620', '#45454d'];
const lightHair = ['#7a4a2b', '#b5793f', '#d9b27a'];

/** Head and shoulders of a person, without eyes or mouth, so that the picture resembles no real person. */
export function portrait(brush: Brush): string {
  const { light, near, accent, middle } = brush.palette;
  const skin = brush.pick([...lightSkins, ...darkSkins]);
  const hair = brush.pick(darkSkins.includes(skin) ? darkHair : [...darkHair, ...lightHair]);
  // The pick returns a hairstyle function, which is called at once with the colour. A new style
  // needs the same signature and must return the back layer first.
  const [behind, front] = brush.pick([long, short, bun, curls])(hair);
  return [
    background('url(#sky)'),
    glow(400, 250, 330, 0.7),
    behind,
    shape('M186 620 C190 486 290 452 400 452 C510 452 610 486 614 620 Z', brush.pick([accent, near, middle, light])),
    rectangle(358, 372, 84, 92, skin, 'rx="36"'),
    shape('M358 402 Q400 444 442 402 V424 Q400 462 358 424 Z', '#000', 'opacity="0.12"'),
    shape('M342 456 Q400 524 458 456 Q430 446 400 462 Q370 446 342 456', skin),
    ellipse(400, 286, 92, 114, skin),
    ellipse(346, 322, 17, 11, accent, 0.22),
    ellipse(454, 322, 17, 11, accent, 0.22),
    front,
  ].join('');
}

type Hair = [behind: string, front: string];

const fringe =
  'M302 290 C292 170 350 142 404 142 C468 142 510 180 498 292 C490 240 470 216 440 204 C400 226 340 222 318 236 C306 252 304 270 302 290 Z';

function short(hair: string): Hair {
  // Nothing shows behind the head, and the empty string adds nothing when the layers are joined.
  return ['', shape(fringe, hair)];
}

function long(hair: string): Hair {
  const behind =
    'M290 300 C276 150 350 132 400 132 C450 132 524 150 510 300 C508 380 540 430 524 500 H276 C260 430 292 380 290 300 Z';
  return [shape(behind, hair), shape(fringe, hair)];
}

function bun(hair: string): Hair {
  // The bun is centred above the fringe's top edge at y 142, so its upper part stays visible
  // although it is painted first.
  return [circle(400, 128, 44, hair), shape(fringe, hair)];
}

function curls(hair: string): Hair {
  const around = Array.from({ length: 15 }, (_, index) => {
    // The curls run over the top of the head from 0.88π to 2.12π. As y grows downwards, index 7 at
    // 1.5π lands on top at (400, 154), while the ends sit at y 296 on either side.
    const angle = Math.PI * (0.88 + (index / 14) * 1.24);
    return circle(Math.round(400 + Math.cos(angle) * 104), Math.round(258 + Math.sin(angle) * 104), 38, hair);
  });
  return [
    around.join('') + circle(400, 230, 108, hair),
    shape('M306 274 Q312 150 400 150 Q488 150 494 274 Q452 214 400 214 Q348 214 306 274', hair),
  ];
}
