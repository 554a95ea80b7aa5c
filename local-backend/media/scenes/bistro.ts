/*
 * Builds the picture as one string of SVG markup. The main function reads the palette, calls a
 * helper for each part of the building and joins the results; since SVG paints in document order,
 * a later entry covers an earlier one. Helpers place their part by an x and keep its heights
 * fixed, so moving the ground line means editing several of them. References such as url(#sky) and
 * url(#glow) resolve only inside a document that defines those ids.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, line, rectangle, shape, width } from '../shapes.ts';

/** The front of a small bistro at dusk, with lit windows. */
export function bistro(brush: Brush): string {
  const { sky, far, middle, near, light, accent } = brush.palette;
  const wall = brush.pick([far, middle]);
  return [
    background('url(#sky)'),
    rectangle(-10, 90, 150, 420, near, 'opacity="0.55"'),
    rectangle(664, 60, 150, 450, near, 'opacity="0.55"'),
    rectangle(112, 40, 576, 470, wall),
    rectangle(100, 34, 600, 16, near),
    [186, 357, 528].map((x) => upperWindow(brush, x)).join(''),
    rectangle(136, 236, 528, 274, near),
    shopWindow(brush, 160, 236),
    door(brush, 420),
    shopWindow(brush, 528, 112),
    awning(light, accent),
    rectangle(0, 506, width, 94, near),
    rectangle(0, 506, width, 5, sky[2], 'opacity="0.4"'),
    ellipse(290, 532, 260, 26, 'url(#glow)', 0.7),
    ellipse(580, 530, 150, 20, 'url(#glow)', 0.6),
    plant(brush, 136),
    plant(brush, 668),
    table(brush, 288),
  ].join('');
}

function upperWindow(brush: Brush, x: number): string {
  const { near, light, accent } = brush.palette;
  const pane = brush.chance(0.5)
    ? rectangle(x, 84, 86, 96, light, 'opacity="0.85"')
    : rectangle(x, 84, 86, 96, near, 'opacity="0.6"');
  // Seven blooms run from x + 4 to x + 82, within the 86-wide pane. The box painted after them
  // starts at y 182 and hides their lower edges.
  const flowers = brush.repeat(7, (index) =>
    circle(x + 4 + index * 13, 180 - brush.between(0, 7), 8, brush.pick([accent, '#7fa05a', '#5f8a52'])),
  );
  return (
    pane +
    line(`M${x + 43} 84 V180 M${x} 128 H${x + 86}`, near, 4) +
    flowers +
    rectangle(x - 6, 182, 98, 12, near, 'rx="3"')
  );
}

/**
 * Lamp and guest counts follow the width while their spacing stays fixed: w = 236 gives 3 lamps
 * and 3 guests, w = 112 gives 1 lamp and 2 guests.
 */
function shopWindow(brush: Brush, x: number, w: number): string {
  const { near, light, accent } = brush.palette;
  const lamps = brush.repeat(Math.round(w / 80), (index) => {
    const lampX = x + 42 + index * 76;
    return (
      line(`M${lampX} 290 V338`, near, 2) + glow(lampX, 350, 50) + shape(`M${lampX - 15} 352 q15 -30 30 0 Z`, accent)
    );
  });
  const guests = brush.repeat(Math.round(w / 70), (index) => {
    const guestX = x + 34 + index * 66 + brush.between(-8, 8);
    return circle(guestX, 416, 13, near, 0.6) + ellipse(guestX, 458, 24, 30, near, 0.6);
  });
  // The panel comes last because the guests' bodies are full ellipses centred on y 458; it covers
  // the lower halves, so they seem to sit behind it.
  return (
    rectangle(x, 286, w, 176, light) +
    rectangle(x, 286, w, 176, accent, 'opacity="0.22"') +
    lamps +
    guests +
    rectangle(x, 458, w, 50, near)
  );
}

function door({ palette }: Brush, x: number): string {
  const { near, middle, light, accent } = palette;
  return [
    rectangle(x, 286, 84, 222, middle),
    rectangle(x + 12, 300, 60, 118, light, 'rx="3"'),
    rectangle(x + 12, 300, 60, 118, accent, 'rx="3" opacity="0.22"'),
    rectangle(x + 12, 432, 60, 62, near, 'rx="3" opacity="0.5"'),
    circle(x + 74, 428, 4, light),
  ].join('');
}

function awning(light: string, accent: string): string {
  // Stripes are 44 wide at the top and 47 at the foot, so the cloth flares from 136–664 to
  // 118–682. The arc radius 23.5 is half of 47, which closes each scallop exactly; the 564-wide
  // shadow line matches the foot.
  const stripes = Array.from({ length: 12 }, (_, index) => {
    const [top, foot] = [136 + index * 44, 118 + index * 47];
    return shape(`M${top} 226 H${top + 44} L${foot + 47} 290 a23.5 17 0 0 1 -47 0 Z`, index % 2 ? light : accent);
  });
  return stripes.join('') + rectangle(118, 288, 564, 3, '#000', 'opacity="0.12"');
}

function plant(brush: Brush, x: number): string {
  const { accent } = brush.palette;
  const leaves = brush.repeat(12, () =>
    circle(
      x + brush.between(-28, 28),
      452 - brush.between(0, 70),
      brush.between(11, 20),
      brush.pick(['#5f8a52', '#7fa05a', '#47704a']),
    ),
  );
  return leaves + shape(`M${x - 26} 462 h52 l-7 60 h-38 Z`, accent);
}

function table({ palette }: Brush, x: number): string {
  const { light, accent } = palette;
  // A side of -1 or 1 mirrors the chair about the table: with x = 288 the seats span 202–230 and
  // 346–374.
  const chair = (side: number) =>
    line(
      `M${x + side * 58} 560 V516 H${x + side * 86} M${x + side * 86} 560 V470`,
      light,
      5,
      'stroke-linejoin="round"',
    );
  return (
    line(`M${x} 558 V492 M${x - 22} 560 H${x + 22}`, light, 5) +
    chair(-1) +
    chair(1) +
    rectangle(x - 44, 486, 88, 7, light, 'rx="3"') +
    shape(`M${x - 6} 486 l-5 -22 h22 l-5 22 Z`, accent)
  );
}
