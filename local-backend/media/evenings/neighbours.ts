import type { Brush } from '../brush.ts';
import { drawPicture } from '../pictures.ts';
import { circle, glow, line, rectangle } from '../shapes.ts';
import { height, width } from './night.ts';

const rooms = ['cocktail', 'sushi', 'dance', 'coffee', 'gallery', 'beer'];
const [paneWidth, paneHeight] = [336, 252];

/** A house with a different scene behind each window. */
export function neighbours(brush: Brush): string {
  const { middle } = brush.palette;
  return [
    rectangle(0, 0, width, height, middle),
    rooms.map((room, index) => pane(brush, room, 82 + (index % 2) * 400, 322 + Math.floor(index / 2) * 344)).join(''),
    rectangle(0, 1000, width, 600, 'url(#fall)'),
  ].join('');
}

function pane(brush: Brush, room: string, x: number, y: number): string {
  const { near, light } = brush.palette;
  // Embed the scene behind each window as a separate image. Otherwise, its gradients would get mixed up with those of
  // the house, which have the same ids.
  const inside = Buffer.from(drawPicture(`${room} next door`, 800)!).toString('base64');
  const flowers = brush.repeat(16, (index) =>
    circle(
      x + 4 + index * 21.8,
      y + paneHeight + 2 - brush.between(0, 14),
      brush.between(13, 17),
      brush.pick(['#5f8a52', '#47704a', '#f2845c']),
    ),
  );
  return [
    glow(x + paneWidth / 2, y + paneHeight / 2, 270, 0.5),
    rectangle(x - 14, y - 14, paneWidth + 28, paneHeight + 28, near, 'rx="6"'),
    `<image href="data:image/svg+xml;base64,${inside}" x="${x}" y="${y}" width="${paneWidth}" height="${paneHeight}"/>`,
    line(`M${x} ${y + 1} h${paneWidth}`, light, 2, 'opacity="0.4"'),
    flowers,
    rectangle(x - 20, y + paneHeight + 4, paneWidth + 40, 24, near, 'rx="5"'),
  ].join('');
}
