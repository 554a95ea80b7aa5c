/*
 * Draws a bar from the tiled wall forwards: lamps, taps, counter and then the mugs. The counter
 * hides the foot of the tap column, so it has to be painted after `tower`. The mugs are drawn
 * around their own base point and moved into place by a transform.
 */
import type { Brush } from '../brush.ts';
import { background, circle, ellipse, glow, line, rectangle, shape, width } from '../shapes.ts';

/** Three mugs of beer in front of a row of taps. */
export function beer(brush: Brush): string {
  const { far, middle, near, light, accent } = brush.palette;
  const lamps = [150, 400, 650].map(
    (x) =>
      line(`M${x} 0 V70`, near, 4) +
      shape(`M${x - 42} 116 Q${x - 38} 66 ${x} 66 Q${x + 38} 66 ${x + 42} 116 Z`, accent) +
      glow(x, 130, 130, 0.9),
  );
  // Eleven columns and four rows. Tile 12 is in column 1 and row 1, at 74, 194. Steps of 74 and 44
  // leave 4 units between tiles of 70 by 40. The random digit is placed after "0.", so it must
  // stay a single whole digit.
  const tiles = brush.repeat(44, (index) =>
    rectangle((index % 11) * 74, 150 + Math.floor(index / 11) * 44, 70, 40, far, `opacity="0.${brush.between(2, 5)}"`),
  );
  return [
    background('url(#room)'),
    tiles,
    lamps.join(''),
    tower(brush),
    rectangle(0, 486, width, 114, near),
    rectangle(0, 486, width, 6, light, 'opacity="0.4"'),
    ellipse(400, 512, 300, 14, middle, 0.6),
    mug(brush, 250, 1),
    mug(brush, 420, 1.12),
    mug(brush, 580, 0.92),
  ].join('');
}

function tower(brush: Brush): string {
  const { near, light } = brush.palette;
  const taps = brush.repeat(6, (index) => {
    const x = 150 + index * 100;
    const handle = brush.pick(['#c94a4a', '#e9b23b', '#5f8a52', '#457b9d', light]);
    return (
      rectangle(x - 9, 196, 18, 70, handle, 'rx="8"') +
      rectangle(x - 5, 262, 10, 22, light) +
      line(`M${x} 306 v24`, light, 9)
    );
  });
  // The taps follow the pipe, so the top of each spout at 306 lies over the pipe's lower edge at
  // 310.
  return (
    rectangle(96, 282, 608, 28, light, 'rx="14"') +
    rectangle(384, 304, 32, 190, light, 'opacity="0.9"') +
    taps +
    line('M110 302 H690', near, 3, 'opacity="0.3"')
  );
}

/**
 * The base of the mug is at 0 and its height goes into negative y. Scaling therefore keeps the
 * three mugs on the same line, at 508: at 1.12, the 150 units of glass become 168.
 */
function mug(brush: Brush, x: number, scale: number): string {
  const drink = brush.pick(['#eda93a', '#d98324', '#f3c654', '#7a4524']);
  const foam = brush.repeat(6, (index) => circle(-44 + index * 18, -156 + brush.between(-5, 4), 16, '#fffaf0'));
  // The ranges keep the bubbles inside the glass, which narrows towards its base, and below the
  // foam.
  const bubbles = brush.repeat(9, () => circle(brush.between(-36, 36), brush.between(-126, -24), 3, '#fff', 0.45));
  return `<g transform="translate(${x} 508) scale(${scale})">${[
    ellipse(6, 2, 66, 8, '#000', 0.22),
    line('M52 -118 q48 0 44 44 q-4 38 -48 36', '#fff', 13, 'opacity="0.5"'),
    shape('M-54 -150 H54 L47 -8 Q46 0 36 0 H-36 Q-46 0 -47 -8 Z', drink),
    bubbles,
    shape('M-54 -158 H54 V-136 Q30 -124 10 -134 Q-14 -122 -30 -134 Q-46 -126 -53 -134 Z', '#fffaf0'),
    foam,
    line('M-34 -112 L-30 -28', '#fff', 8, 'opacity="0.4"'),
  ].join('')}</g>`;
}
