/*
 * Paints an evening table outdoors, from the sky and hills to the chairs in front. One list of
 * colours gives both the lanterns and the chairs, and the bowls use the same spacing as the
 * chairs, so that each chair has a bowl behind it. The final shade darkens the lower part of the
 * finished scene.
 */
import type { Brush } from '../brush.ts';
import { circle, ellipse, glow, hills, line, rectangle, shape } from '../shapes.ts';
import { height, lightString, nightSky, place, width } from './night.ts';

/**
 * The spacing fits six colours. A seventh lantern would be centred at x = 975, outside the
 * picture.
 */
const colours = ['#e4574e', '#f2913d', '#f5cf4f', '#5fb57a', '#4a90c8', '#8d66b8'];
/**
 * The upper edge of the table. Bowls, candles and cloth follow it, but the chairs and the lower
 * ends of the table legs have fixed heights.
 */
const top = 1010;

/** A long table with chairs and lanterns in six colours. */
export function longTable(brush: Brush): string {
  const { far, middle, near } = brush.palette;
  return [
    nightSky(brush, 920),
    glow(450, 830, 480, 0.8),
    place(hills(brush, 400, 110, far), [400, 400], [450, 880], 1.2),
    place(hills(brush, 400, 60, middle), [400, 400], [450, 950], 1.2),
    rectangle(0, 980, width, height - 980, near),
    lightString(brush, 250, 330, 90, 6),
    lanterns(brush, 360, 110),
    lanterns(brush, 540, 80),
    ellipse(450, 1260, 460, 60, 'url(#glow)', 0.5),
    laidTable(brush),
    colours.map((colour, index) => chair(colour, 134 + index * 126, index)).join(''),
    rectangle(0, 1150, width, height - 1150, 'url(#fall)'),
  ].join('');
}

/**
 * `sag` is how far the cord hangs down in the middle. Its control point is 2 * sag lower, and the
 * lanterns use the matching parabola, so they hang exactly on the cord. With y = 360 and sag =
 * 110, the first one, at x = 75, hangs at about 393.6.
 */
function lanterns({ palette }: Brush, y: number, sag: number): string {
  const lamps = colours.map((colour, index) => {
    const x = 75 + index * 150;
    const hang = y + 4 * sag * (x / width) * (1 - x / width);
    return [
      line(`M${x} ${hang} v22`, palette.near, 3),
      glow(x, hang + 68, 120, 0.55),
      ellipse(x, hang + 68, 47, 44, colour),
      [16, 33]
        .map(
          (rx) =>
            `<ellipse cx="${x}" cy="${hang + 68}" rx="${rx}" ry="44" fill="none" stroke="#fff" stroke-width="2" opacity="0.35"/>`,
        )
        .join(''),
      ellipse(x, hang + 74, 24, 26, '#fff', 0.3),
      rectangle(x - 16, hang + 21, 32, 7, palette.near, 'rx="2"'),
      rectangle(x - 16, hang + 108, 32, 7, palette.near, 'rx="2"'),
    ].join('');
  });
  return line(`M0 ${y} Q450 ${y + 2 * sag} 900 ${y}`, palette.near, 3) + lamps.join('');
}

function laidTable(brush: Brush): string {
  const { light, accent } = brush.palette;
  const things = brush.repeat(6, (index) => {
    const x = 134 + index * 126;
    const candle =
      glow(x + 62, top - 62, 90, 0.9) +
      rectangle(x + 56, top - 46, 12, 46, '#fff6e4', 'rx="3"') +
      shape(`M${x + 62} ${top - 74} q10 16 0 26 q-10 -10 0 -26`, accent);
    const bowl = shape(`M${x - 34} ${top - 26} h68 q-6 26 -24 26 h-20 q-18 0 -24 -26`, '#fff6e4');
    // The berries are centred just above the rim. The bowl is drawn after them and hides their
    // lower parts.
    const food = brush.repeat(6, (berry) =>
      circle(
        x - 25 + berry * 10,
        top - 28 - brush.between(0, 8),
        9,
        brush.pick(['#5f8a52', '#8fb35c', '#e2603f', '#f3b64c']),
      ),
    );
    // Candles stand between two bowls, so the last bowl has none.
    return food + bowl + (index < 5 ? candle : '');
  });
  // The lower edge of the cloth has twelve waves of 64, which is 768, exactly the way back from
  // 834 to 66.
  return [
    things,
    rectangle(60, top, 780, 18, '#fff6e4', 'rx="5"'),
    shape(`M66 ${top + 16} H834 V${top + 92} ${'q-32 22 -64 0 '.repeat(12)}Z`, light, 'opacity="0.92"'),
    line(`M92 ${top + 90} V1250 M808 ${top + 90} V1250`, '#6b4632', 14),
  ].join('');
}

/** A chair seen from behind. `kind` selects one of three backrests. */
function chair(colour: string, x: number, kind: number): string {
  // The backrests end at 1160, where the legs begin. The seat is drawn later, from 1150 to 1172,
  // and covers these joints.
  const backs = [
    `M${x - 40} 1160 V1052 q0 -20 20 -20 h40 q20 0 20 20 V1160 M${x - 14} 1040 V1150 M${x + 14} 1040 V1150`,
    `M${x - 40} 1160 V1070 a40 40 0 0 1 80 0 V1160 M${x} 1034 V1150`,
    `M${x - 38} 1160 V1030 M${x + 38} 1160 V1030 M${x - 38} 1052 h76 M${x - 38} 1084 h76 M${x - 38} 1116 h76`,
  ];
  // The remainder makes the backrests repeat: kinds 1 and 4 both get the second one.
  return [
    ellipse(x, 1264, 54, 8, '#000', 0.3),
    line(`M${x - 38} 1160 L${x - 44} 1262 M${x + 38} 1160 L${x + 44} 1262 M${x - 41} 1216 h82`, colour, 10),
    line(backs[kind % 3], colour, 10, 'stroke-linejoin="round"'),
    rectangle(x - 46, 1150, 92, 22, colour, 'rx="8"'),
    rectangle(x - 46, 1164, 92, 8, '#000', 'rx="4" opacity="0.18"'),
  ].join('');
}
