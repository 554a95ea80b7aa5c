/*
 * Composes a table seen from above as SVG markup. The cloth and its stripes are laid down first,
 * then the food goes into one group that may be mirrored as a whole. Most helpers draw around the
 * point they are given, stacking shapes from the shadow upwards, so the order inside their arrays
 * decides what stays visible.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, line, rectangle, shape } from '../shapes.ts';

/** Eggs, pancakes and coffee, seen from above. */
export function brunch(brush: Brush): string {
  const { far, light, accent } = brush.palette;
  const cloth = brush.pick([light, far]);
  const stripes = brush.repeat(10, (index) => rectangle(index * 84, 0, 30, 600, accent, 'opacity="0.13"'));
  // Scaling x by -1 and then shifting by 800 maps x to 800 - x, so the pan moves from 300 to 500
  // and the layout stays on the canvas.
  const turned = brush.chance(0.5) ? 'transform="translate(800 0) scale(-1 1)"' : '';
  return `${background(cloth)}${stripes}<g ${turned}>${[
    pan(brush, 300, 300),
    pancakes(brush, 612, 190),
    cup(brush, 640, 452),
    toast(brush, 84, 130),
    line('M470 452 L530 560', '#8d8d92', 9),
    ellipse(464, 440, 17, 25, '#a9a9ae'),
  ].join('')}</g>`;
}

function pan(brush: Brush, x: number, y: number): string {
  const eggs = brush.repeat(3, (index) => {
    // Steps of 2.1 radians are about a third of a turn. The offset of up to 1 radian still leaves
    // neighbouring eggs at least about 1.1 radians apart.
    const angle = index * 2.1 + brush.between(0, 10) / 10;
    const [eggX, eggY] = [x + Math.cos(angle) * 66, y + Math.sin(angle) * 62].map(Math.round);
    return (
      shape(`M${eggX - 44} ${eggY} q-6 -40 36 -42 q48 -8 54 32 q8 42 -40 48 q-46 6 -50 -38`, '#fffdf4') +
      circle(eggX, eggY, 18, '#f5a524') +
      ellipse(eggX - 6, eggY - 7, 6, 4, '#fff', 0.6)
    );
  });
  const herbs = brush.repeat(22, () => {
    const [away, angle] = [brush.between(0, 120), brush.between(0, 628) / 100];
    return circle(
      Math.round(x + Math.cos(angle) * away),
      Math.round(y + Math.sin(angle) * away),
      5,
      brush.pick(['#6f9a4a', '#4f7d49', '#f3b64c']),
    );
  });
  // The handle starts at y + 140 but the pan reaches y + 166, so it must be painted first for the
  // pan to cover the joint.
  return [
    rectangle(x - 24, y + 140, 48, 190, '#2b2a30', 'rx="20"'),
    circle(x + 7, y + 12, 168, '#000', 0.2),
    circle(x, y, 166, '#2b2a30'),
    circle(x, y, 148, '#c9482f'),
    circle(x, y, 140, '#e2603f', 0.6),
    eggs,
    herbs,
  ].join('');
}

/**
 * The butter's rotation centre is written as 612 190, the same point the caller passes as x and y.
 * Move them together, or the butter swings away from the stack.
 */
function pancakes(brush: Brush, x: number, y: number): string {
  const berries = brush.repeat(9, () =>
    circle(x + brush.between(-46, 46), y + brush.between(-40, 40), 10, brush.pick(['#3f4d8c', '#c93d54', '#5a3f7d'])),
  );
  return [
    circle(x + 6, y + 10, 126, '#000', 0.18),
    circle(x, y, 126, '#fffdf8'),
    circle(x, y, 98, '#000', 0.04),
    circle(x + 8, y + 9, 84, '#b9773a'),
    circle(x, y, 84, '#dfa057'),
    circle(x, y, 72, '#eab870'),
    shape(
      `M${x - 54} ${y - 8} q30 -42 76 -24 q46 20 20 52 q-10 34 -34 8 q-18 30 -40 0 q-30 4 -22 -36`,
      '#a8541d',
      'opacity="0.55"',
    ),
    rectangle(x - 17, y - 19, 34, 32, '#ffe9a0', 'rx="5" transform="rotate(14 612 190)"'),
    berries,
  ].join('');
}

/**
 * The handle begins about 56 from the centre, inside the white circle of radius 60, so no gap
 * shows between them.
 */
function cup({ palette }: Brush, x: number, y: number): string {
  return [
    circle(x + 5, y + 9, 88, '#000', 0.16),
    circle(x, y, 88, palette.accent),
    circle(x, y, 60, '#fff'),
    line(`M${x + 52} ${y + 22} l34 18`, '#fff', 16),
    circle(x, y, 50, '#8a5a34'),
    shape(`M${x} ${y + 26} q-40 -30 -18 -46 q12 -8 18 8 q6 -16 18 -8 q22 16 -18 46`, '#f3dfc2'),
  ].join('');
}

function toast(brush: Brush, x: number, y: number): string {
  return `<g transform="rotate(${brush.between(-26, 18)} ${x} ${y})">${[
    shape(`M${x - 62} ${y - 50} q62 -34 124 0 q14 18 -6 34 v66 h-112 v-66 q-20 -16 -6 -34`, '#b9773a'),
    shape(`M${x - 50} ${y - 42} q50 -26 100 0 q8 14 -8 26 v54 h-84 v-54 q-16 -12 -8 -26`, '#a9c46c'),
    brush.repeat(7, () => circle(x + brush.between(-34, 34), y + brush.between(-34, 26), 5, '#c93d3d')),
  ].join('')}</g>`;
}
