/*
 * Paints two robot arms over a glass on a counter, with neon lines behind them. Each arm is a path
 * through a list of joints, and the shaker and the orange are separate drawings laid over the
 * hands. Most heights in the foreground depend on the counter, while the upper joints and the
 * things in the hands have fixed positions.
 */
import type { Brush } from '../brush.ts';
import { spritz } from '../scenes/cocktail.ts';
import { circle, ellipse, glow, line, rectangle, shape } from '../shapes.ts';
import { blurredLights, height, place, width } from './night.ts';

const counter = 1060;

/** Two robot arms mixing drinks under neon lights. */
export function robots(brush: Brush): string {
  const { near, light, accent } = brush.palette;
  // Used for both the glass and its reflection. The mirror line is counter + 60 = 1120, so the
  // reflection is moved by twice that, 2240.
  const glass = place(spritz(brush), [400, 496], [450, counter + 60], 1.25);
  // The lines spread towards the viewer, from 90 apart at the counter's edge to 330 at the bottom.
  // The first goes from x = 0 to -1200, and the middle one stays at 450. The space at the end
  // separates the joined path pieces.
  const floor = brush.repeat(
    11,
    (index) => `M${450 + (index - 5) * 90} ${counter} L${450 + (index - 5) * 330} ${height} `,
  );
  // The poured drink comes before the glass, so its lower end is behind it. Shaker and orange
  // follow their arms to cover the hands. Both neon circles stop 0.1 before their start, since SVG
  // draws no arc between identical points.
  return [
    rectangle(0, 0, width, height, 'url(#room)'),
    blurredLights(brush, 9, 300, 1000),
    neon('M450 330 a330 330 0 1 1 -0.1 0', accent),
    neon('M450 410 a250 250 0 1 1 -0.1 0', '#5fd6d2'),
    neon('M0 250 H260 L320 190 H580 L640 250 H900', '#5fd6d2'),
    neon('M0 1000 H900', accent),
    rectangle(0, counter, width, height - counter, near),
    line(floor, '#5fd6d2', 2, 'opacity="0.18"'),
    rectangle(0, counter, width, 6, light, 'opacity="0.6"'),
    glow(450, counter + 60, 300, 0.5),
    `<g opacity="0.14" transform="translate(0 ${2 * (counter + 60)}) scale(1 -1)">${glass}</g>`,
    ellipse(450, counter + 62, 96, 12, '#000', 0.4),
    line('M456 560 V830', '#ffd9a0', 9, 'opacity="0.9"'),
    glass,
    arm(brush, [
      [770, counter + 30],
      [800, 800],
      [690, 520],
      [560, 470],
    ]),
    shaker(520, 500),
    arm(brush, [
      [130, counter + 30],
      [96, 820],
      [190, 590],
      [300, 640],
    ]),
    orange(332, 668),
  ].join('');
}

/**
 * A wide blurred stroke makes the halo, then come the coloured tube and a thin white core. The
 * order matters, as each stroke is narrower than the last.
 */
function neon(d: string, colour: string): string {
  return (
    line(d, colour, 22, 'opacity="0.5" filter="url(#soft)"') +
    line(d, colour, 7) +
    line(d, '#fff', 2.5, 'opacity="0.8"')
  );
}

/** A robot's arm, from its foot on the counter to its hand. */
function arm({ palette }: Brush, joints: [x: number, y: number][]): string {
  const { middle, near, accent } = palette;
  // The first joint is the foot, so an empty list would throw here.
  const [[footX, footY]] = joints;
  const path = `M${joints.map((joint) => joint.join(' ')).join(' L')}`;
  // The light stroke is 10 narrower than the dark one below it, which leaves an outline of 5 on
  // each side. The foot has a base instead of a round joint.
  return [
    ellipse(footX, footY + 8, 92, 14, '#000', 0.4),
    shape(`M${footX - 74} ${footY + 8} q4 -46 40 -52 h68 q36 6 40 52 Z`, '#cfd3e6'),
    line(path, near, 50, 'stroke-linejoin="round"'),
    line(path, '#e9ebf5', 40, 'stroke-linejoin="round"'),
    line(path, middle, 6, 'stroke-linejoin="round" opacity="0.5"'),
    joints
      .slice(1)
      .map(([x, y]) => circle(x, y, 32, near) + circle(x, y, 26, '#e9ebf5') + circle(x, y, 12, accent))
      .join(''),
  ].join('');
}

function shaker(x: number, y: number): string {
  // Drawn upright, then tipped to the left. The end of the lid lands near (442, 541), close to
  // where the poured drink starts.
  return `<g transform="translate(${x} ${y}) rotate(-118)">${[
    shape('M-34 90 L-44 -40 H44 L34 90 Z', '#c3c8dc'),
    shape('M-34 90 L-44 -40 H-18 L-14 90 Z', '#fff', 'opacity="0.6"'),
    shape('M-44 -40 Q-36 -82 -16 -88 H16 Q36 -82 44 -40 Z', '#aab0c9'),
  ].join('')}</g>`;
}

function orange(x: number, y: number): string {
  // Four lines through the centre make eight segments. They reach 30 out, just inside the flesh
  // with its radius of 33.
  const cuts = [0, 45, 90, 135].map((turn) =>
    line(`M${x - 30} ${y} h60`, '#fff', 4, `transform="rotate(${turn} ${x} ${y})"`),
  );
  return circle(x, y, 44, '#f08a24') + circle(x, y, 37, '#fff8e4') + circle(x, y, 33, '#ffc56b') + cuts.join('');
}
