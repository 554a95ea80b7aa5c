/*
 * Composes a night view from far to near: two rows of towers, the terrace that covers their feet,
 * then the railing, pool and furniture. The helpers return markup placed by the coordinates they
 * are given, and the order in the list decides what overlaps what. The last glow lies over
 * everything, lighting the pool area.
 */
import type { Brush } from '../brush.ts';
import { circle, ellipse, glow, line, rectangle, shape, sky, width } from '../shapes.ts';

/** A rooftop pool above a city with its lights on. */
export function rooftop(brush: Brush): string {
  const { far, middle, near, light } = brush.palette;
  return [
    sky(brush, 330),
    towers(brush, far, 360, 150),
    towers(brush, middle, 392, 96),
    rectangle(0, 384, width, 216, near),
    railing(light),
    pool(brush),
    lounger(brush, 150, 500),
    lounger(brush, 264, 522),
    palm(brush, 700, 430),
    palm(brush, 58, 424),
    glow(420, 500, 250, 0.3),
  ].join('');
}

function towers(brush: Brush, fill: string, floor: number, rise: number): string {
  return brush.repeat(13, (index) => {
    // A tower is at least a third of the greatest rise, so the far row varies from 50 to 150 and
    // the nearer one from 32 to 96.
    const [x, h] = [index * 66 - 20, brush.between(rise / 3, rise)];
    // The height is drawn before the windows because it bounds them: no window starts above the
    // roof, at floor - h.
    const windows = brush.repeat(6, () =>
      rectangle(x + brush.between(6, 46), floor - brush.between(10, h), 6, 8, brush.palette.light, 'opacity="0.7"'),
    );
    // The extra 60 carries the tower below its floor line, where the terrace from y 384 hides the
    // end and no gap can show.
    return rectangle(x, floor - h, 62, h + 60, fill, 'rx="2"') + windows;
  });
}

function railing(light: string): string {
  // Posts stand 58 apart from x 0 to 812, so the row runs past the right edge.
  const posts = Array.from({ length: 15 }, (_, index) => `M${index * 58} 340 V392`).join(' ');
  return (
    rectangle(0, 340, width, 50, '#fff', 'opacity="0.08"') + line(`M0 340 H800 ${posts}`, light, 3, 'opacity="0.6"')
  );
}

function pool(brush: Brush): string {
  const ripples = brush.repeat(14, () => {
    const y = brush.between(452, 566);
    return rectangle(brush.between(380, 600), y, brush.between(40, 110), 3, '#fff', 'rx="1" opacity="0.5"');
  });
  return [
    shape('M352 430 H668 L760 590 H300 Z', brush.palette.light, 'opacity="0.85"'),
    shape('M366 440 H656 L736 580 H322 Z', '#3fa7b5'),
    shape('M366 440 H656 L664 454 H360 Z', '#1f6f7f', 'opacity="0.6"'),
    ripples,
    ring(brush, brush.between(470, 590), 516),
  ].join('');
}

function ring({ palette }: Brush, x: number, y: number): string {
  // The solid accent ring and the dashed white one share the same ellipse, so accent shows through
  // the gaps. Without a fill, the water stays visible in the middle.
  return (
    ellipse(x, y + 5, 46, 17, '#1f6f7f', 0.5) +
    `<ellipse cx="${x}" cy="${y}" rx="38" ry="14" fill="none" stroke="${palette.accent}" stroke-width="15"/><ellipse cx="${x}" cy="${y}" rx="38" ry="14" fill="none" stroke="#fff" stroke-width="15" stroke-dasharray="18 22"/>`
  );
}

function lounger({ palette }: Brush, x: number, y: number): string {
  const { light, accent } = palette;
  return [
    ellipse(x + 8, y + 40, 74, 7, '#000', 0.25),
    line(`M${x - 52} ${y + 38} v-22 M${x + 64} ${y + 38} v-22`, light, 5),
    shape(`M${x - 70} ${y - 34} l16 -4 l26 44 h98 v14 h-108 Z`, light),
    shape(`M${x - 62} ${y - 26} l10 -2 l24 40 h60 v6 h-66 Z`, accent, 'opacity="0.8"'),
  ].join('');
}

function palm(brush: Brush, x: number, y: number): string {
  const { near, accent } = brush.palette;
  // Eight fronds at steps of 45 degrees fill the circle, each off by up to 8 degrees. They turn
  // about (x, y - 96), the top of the trunk, so that point must match the trunk's end.
  const fronds = brush.repeat(
    8,
    (index) =>
      `<g transform="rotate(${index * 45 + brush.between(-8, 8)} ${x} ${y - 96})">${shape(`M${x} ${y - 96} q34 -30 78 4 q-40 -8 -78 -4`, brush.pick(['#4f7d49', '#6f9a4a', '#3f6b4a']))}</g>`,
  );
  // The same curve is drawn at width 9 and then 6, which leaves a thin outline in near. The pot
  // comes later and covers the trunk's foot.
  return (
    line(`M${x} ${y + 30} Q${x + 8} ${y - 40} ${x} ${y - 96}`, near, 9) +
    line(`M${x} ${y + 30} Q${x + 8} ${y - 40} ${x} ${y - 96}`, '#8a6a48', 6) +
    fronds +
    shape(`M${x - 30} ${y + 14} h60 l-8 52 h-44 Z`, accent) +
    circle(x, y - 96, 8, '#8a6a48')
  );
}
