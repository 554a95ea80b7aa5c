/*
 * Paints a street at night, with dull houses on both sides of a bright one that has a giant drink
 * on its roof. Beams, glow and colours draw the eye to the middle. The houses are built from fixed
 * positions that fit together without gaps, so widths and x values must change together.
 */
import type { Brush } from '../brush.ts';
import { spritz } from '../scenes/cocktail.ts';
import { circle, ellipse, glow, line, rectangle, shape } from '../shapes.ts';
import { height, nightSky, place, width } from './night.ts';

/**
 * The ground line. Walls reach down to it by calculation, but some doors and low parts have fixed
 * heights that end at 1190, so they need changing along with it.
 */
const street = 1190;

/** A row of identical houses, with one colourful house among them. */
export function oddOne(brush: Brush): string {
  const { middle, near, light } = brush.palette;
  // The beams are narrow at (450, 700) and turn around that point, so they spread out from behind
  // the bright house.
  const beams = [-34, -13, 13, 34].map((turn) =>
    shape('M440 700 L330 -300 H570 L460 700 Z', light, `opacity="0.1" transform="rotate(${turn} 450 700)"`),
  );
  // Dull houses are 222 wide. They fill -176 to 268 and 632 to 1076, which leaves exactly the
  // place for the bright one. It is drawn after them and covers the eaves that stick out 8 into
  // its place.
  return [
    nightSky(brush, street),
    beams.join(''),
    glow(450, 560, 480, 0.6),
    [-176, 46, 632, 854].map((x) => dullHouse(brush, x)).join(''),
    brightHouse(brush),
    rectangle(0, street, width, height - street, near),
    rectangle(0, street, width, 8, middle),
    ellipse(450, street + 50, 330, 56, 'url(#glow)', 0.9),
    rectangle(0, street, width, height - street, 'url(#fall)'),
  ].join('');
}

function dullHouse({ palette }: Brush, x: number): string {
  const { far, middle, near } = palette;
  // Two columns, 94 apart and 52 wide, leave a margin of 38 on both sides.
  const panes = [0, 1, 2].flatMap((row) =>
    [0, 1].map((column) => rectangle(x + 38 + column * 94, 760 + row * 108, 52, 70, near, 'opacity="0.6"')),
  );
  return [
    rectangle(x, 720, 222, street - 720, middle),
    shape(`M${x - 8} 722 L${x + 111} 630 L${x + 230} 722 Z`, near),
    rectangle(x + 160, 640, 26, 60, near),
    ...panes,
    rectangle(x + 84, 1090, 56, 100, near),
    rectangle(x, 720, 222, 5, far, 'opacity="0.5"'),
  ].join('');
}

function brightHouse(brush: Brush): string {
  const { near, light, accent } = brush.palette;
  // The sides must match the gap between the dull houses.
  const [left, right, roof] = [268, 632, 690];
  const panes = [0, 1].flatMap((row) =>
    [0, 1, 2].map((column) => {
      // Windows are 76 wide, so the third ends at 592 and leaves 40 on the right, as on the left.
      // The sills of the second row end at 996, just above the awning.
      const [x, y] = [left + 40 + column * 104, roof + 46 + row * 146];
      return (
        glow(x + 38, y + 50, 80, 0.6) +
        shape(`M${x} ${y + 104} V${y + 36} a38 38 0 0 1 76 0 V${y + 104} Z`, light) +
        line(`M${x + 38} ${y} V${y + 104} M${x} ${y + 50} h76`, accent, 5) +
        rectangle(x - 8, y + 102, 92, 12, near, 'rx="3"') +
        brush.repeat(7, (index) =>
          circle(x + 2 + index * 12, y + 100 - brush.between(0, 8), 9, brush.pick(['#5fb57a', '#3f8a62', '#ffd45e'])),
        )
      );
    }),
  );
  // Ten stripes of 34 run from 280 to 620, which leaves 12 on each side of the house.
  const stripes = brush.repeat(10, (index) =>
    shape(`M${left + 12 + index * 34} 1000 h34 v52 a17 14 0 0 1 -34 0 Z`, index % 2 ? '#fff6e4' : '#2f9c95'),
  );
  // The glass comes first, so the roof edge overlaps its foot. The awning comes last and hides the
  // upper ends of the lamp cords.
  return [
    place(spritz(brush), [400, 496], [450, roof - 12], 1.15),
    rectangle(left, roof, right - left, street - roof, accent),
    rectangle(left - 14, roof - 14, right - left + 28, 22, light, 'rx="4"'),
    ...panes,
    rectangle(left + 24, 1010, right - left - 48, street - 1010, light),
    rectangle(left + 24, 1010, right - left - 48, street - 1010, accent, 'opacity="0.2"'),
    [340, 450, 560]
      .map((x) => line(`M${x} 1050 v30`, near, 3) + glow(x, 1092, 50) + circle(x, 1090, 11, '#fff'))
      .join(''),
    rectangle(412, 1064, 76, street - 1064, '#2f9c95', 'rx="4"'),
    rectangle(424, 1076, 52, 60, light, 'rx="4"'),
    rectangle(left + 24, 1152, 120, 38, near),
    rectangle(right - 144, 1152, 120, 38, near),
    stripes,
  ].join('');
}
