/*
 * Draws a dining room below a large window on the sea. Sea animals, bubbles and the reef are
 * painted first, then the window frame, then the floor and the tables, so the frame cuts off
 * whatever swims behind it. The helpers return plain SVG strings, and those that draw a single
 * animal take a position and scale, so one outline serves several sizes.
 */
import type { Brush } from '../brush.ts';
import { parasolTable } from '../scenes/terrace.ts';
import { circle, ellipse, glow, line, rectangle, shape } from '../shapes.ts';
import { height, place, width } from './night.ts';

/**
 * The height where the window ends and the room begins, shared with `reef`. The frame paths in
 * `underWater` repeat it as literals (1080, and 1090 to reach just below the edge), so change them
 * together.
 */
const floor = 1080;

/** Dinner at the bottom of the sea, behind glass. */
export function underWater(brush: Brush): string {
  const { near, light, accent } = brush.palette;
  // The rays turn around 450, -200, the middle of their narrow upper edge above the picture, so
  // they seem to come from one source.
  const rays = [-26, -12, 3, 16, 30].map((turn) =>
    shape('M400 -200 L250 1300 H650 L500 -200 Z', 'url(#beam)', `opacity="0.16" transform="rotate(${turn} 450 -200)"`),
  );
  const bubbles = brush.repeat(40, () =>
    circle(brush.between(60, 840), brush.between(220, 980), brush.between(3, 10), '#fff', brush.between(10, 35) / 100),
  );
  return [
    rectangle(0, 0, width, height, '#0d5c78'),
    rectangle(0, 0, width, floor, 'url(#sky)', 'opacity="0.55"'),
    glow(450, 60, 760, 0.6),
    rays.join(''),
    ray(300, 420, 1.25, near),
    school(brush, 640, 330, '#ffd27a'),
    school(brush, 230, 700, accent),
    bubbles,
    jellyfish(690, 600, 1.1, '#ffd9ea'),
    jellyfish(500, 760, 0.66, '#d9f3ff'),
    jellyfish(140, 560, 0.5, '#ffd9ea'),
    reef(brush),
    line('M-20 1090 V520 Q-20 110 450 110 Q920 110 920 520 V1090', near, 60),
    line('M12 1090 V530 Q12 142 450 142 Q888 142 888 530 V1090', light, 3, 'opacity="0.5"'),
    line('M450 130 V1080', near, 12, 'opacity="0.8"'),
    rectangle(0, floor, width, height - floor, near),
    rectangle(0, floor, width, 6, light, 'opacity="0.5"'),
    ellipse(450, floor + 120, 560, 110, 'url(#glow)', 0.45),
    place(parasolTable(brush, 0, 0, 1), [0, 0], [250, floor + 90], 1.5),
    place(parasolTable(brush, 0, 0, 1), [0, 0], [640, floor + 160], 1.8),
  ].join('');
}

function school(brush: Brush, x: number, y: number, fill: string): string {
  return brush.repeat(13, (index) => {
    // The fish swim in rows of five around `x`, with random shifts to hide the grid. Fish 12 is in
    // column 2 and row 2, so its offset is 0 and 92 before the shift. The last row has only three
    // fish.
    const [dx, dy] = [
      ((index % 5) - 2) * 62 + brush.between(-16, 16),
      Math.floor(index / 5) * 46 + brush.between(-14, 14),
    ];
    return shape(
      'M-22 0 Q-4 -15 16 0 Q-4 15 -22 0 M-18 0 l-16 -11 v22 Z',
      fill,
      `transform="translate(${x + dx} ${y + dy}) scale(${brush.between(8, 13) / 10})" opacity="0.9"`,
    );
  });
}

function jellyfish(x: number, y: number, scale: number, fill: string): string {
  // Neighbouring arms bend in opposite directions, and `t` continues the curve with a mirrored
  // bend. The second part is shorter at the sides: 80 units at -10, but 38 at -52.
  const arms = [-52, -30, -10, 12, 32, 52].map((dx, index) =>
    line(`M${dx} 8 q${index % 2 ? 26 : -26} 50 0 100 t0 ${90 - Math.abs(dx)}`, fill, 5, 'opacity="0.55"'),
  );
  // The glow is outside the scaled group, so its radius has to be multiplied here: 170 becomes 187
  // at a scale of 1.1.
  return `${glow(x, y, 170 * scale, 0.6)}<g transform="translate(${x} ${y}) scale(${scale})">${[
    ...arms,
    shape(
      'M-78 12 C-78 -70 -40 -92 0 -92 C40 -92 78 -70 78 12 q-20 16 -39 0 q-20 16 -39 0 q-20 16 -39 0 q-20 16 -39 0 Z',
      fill,
      'opacity="0.85"',
    ),
    shape('M-54 -10 C-50 -54 -26 -72 -4 -74 C-30 -52 -36 -30 -38 -10 Z', '#fff', 'opacity="0.7"'),
  ].join('')}</g>`;
}

function ray(x: number, y: number, scale: number, fill: string): string {
  return `<g transform="translate(${x} ${y}) scale(${scale}) rotate(-14)" opacity="0.7">${[
    shape(
      'M0 -56 Q24 -50 40 -34 Q110 -34 170 26 Q90 14 34 44 Q10 58 0 58 Q-10 58 -34 44 Q-90 14 -170 26 Q-110 -34 -40 -34 Q-24 -50 0 -56 Z',
      fill,
    ),
    line('M0 54 Q6 120 -16 170', fill, 6),
  ].join('')}</g>`;
}

function reef(brush: Brush): string {
  return brush.repeat(15, (index) => {
    const [x, h] = [20 + index * 62 + brush.between(-14, 14), brush.between(60, 190)];
    const fill = brush.pick(['#e2705f', '#f2a65e', '#c9588a', '#2f8f86', '#1f6f7f']);
    // A stem and two side branches in one path. For a height of 100, the stem ends 90 above the
    // floor line, and the branches start at 40 and 30 and end at 80 and 65. The stem begins 10
    // units below the line, where the floor painted later hides its end.
    return line(
      `M${x} ${floor + 10} q${brush.between(-20, 20)} ${-h / 2} 0 ${-h} M${x} ${floor - h * 0.4} q24 -10 28 ${-h * 0.4} M${x} ${floor - h * 0.3} q-24 -10 -28 ${-h * 0.35}`,
      fill,
      13,
      'opacity="0.85"',
    );
  });
}
