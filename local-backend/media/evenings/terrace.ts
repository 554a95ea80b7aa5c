/*
 * Draws an evening view in layers: sky, hills, floor, trees, lights and tables. Trees and tables
 * are drawn around the point 0, 0, and `place` is then given that anchor, a target point and a
 * scale. The nearer table is larger and comes last, so it can overlap the other one.
 */
import type { Brush } from '../brush.ts';
import { olive, parasolTable } from '../scenes/terrace.ts';
import { circle, ellipse, glow, hills, line, rectangle } from '../shapes.ts';
import { height, lightString, nightSky, place, width } from './night.ts';

/** Tables on a terrace in the evening, with hills behind. */
export function terrace(brush: Brush): string {
  const { far, middle, near, light } = brush.palette;
  const planks = brush.repeat(13, (index) =>
    line(`M${450 + (index - 6) * 70} 1020 L${450 + (index - 6) * 330} ${height}`, '#000', 3, 'opacity="0.22"'),
  );
  return [
    nightSky(brush, 900),
    glow(610, 770, 460, 0.9),
    circle(610, 780, 56, light),
    place(hills(brush, 400, 110, far), [400, 400], [450, 880], 1.2),
    place(hills(brush, 400, 60, middle), [400, 400], [450, 950], 1.2),
    rectangle(0, 1020, width, height - 1020, near),
    planks,
    rectangle(0, 1020, width, 5, light, 'opacity="0.3"'),
    ellipse(450, 1160, 520, 130, 'url(#glow)', 0.4),
    place(olive(brush, 0, 0), [0, 0], [150, 1050], 1.7),
    place(olive(brush, 0, 0), [0, 0], [765, 1050], 1.6),
    lightString(brush, 330, 420, 60, 6),
    lightString(brush, 420, 300, 90, 8),
    lightString(brush, 180, 240, 130, 11),
    place(parasolTable(brush, 0, 0, 1), [0, 0], [318, 1090], 1.15),
    place(parasolTable(brush, 0, 0, 1), [0, 0], [580, 1155], 1.45),
  ].join('');
}
