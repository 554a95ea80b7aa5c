/*
 * Paints a meadow from the sky forward, with the tree, blanket and kite laid over it in that
 * order. One picked set of greens colours the hills, the grass and the tree, which keeps them in
 * harmony. The tree's position also decides the kite's, so that they take opposite halves of the
 * picture.
 */
import type { Brush } from '../brush.ts';
import { circle, ellipse, hills, line, rectangle, shape, sky, width } from '../shapes.ts';

/** A picnic blanket and a tree. */
export function picnic(brush: Brush): string {
  const { far } = brush.palette;
  // Each set runs from light to dark, and the order matters: the first is used for grass and leaf
  // highlights, the last for the nearer hills.
  const greens = brush.pick([
    ['#8fb35c', '#7aa24f', '#5f8a45'],
    ['#a9b86a', '#93a557', '#75884a'],
    ['#7fae86', '#65976f', '#4a7a58'],
  ]);
  // These are placed without regard to the tree or blanket, which are painted later and cover
  // whatever falls beneath them.
  const flowers = brush.repeat(34, () =>
    circle(
      brush.between(0, 800),
      brush.between(420, 590),
      brush.between(3, 5),
      brush.pick(['#fff', '#ffd27a', '#f59a8f']),
      0.9,
    ),
  );
  // With the tree at 150 the kite flies at 600, and with the tree at 640 it flies at 200.
  const treeX = brush.pick([150, 640]);
  return [
    sky(brush, 300),
    hills(brush, 330, 90, far),
    hills(brush, 380, 50, greens[2]),
    rectangle(0, 392, width, 208, greens[0]),
    shape('M0 430 Q220 400 430 440 T800 424 V600 H0 Z', greens[1]),
    flowers,
    tree(brush, treeX, greens),
    blanket(brush),
    kite(brush, treeX < 400 ? 600 : 200),
  ].join('');
}

function tree(brush: Brush, x: number, greens: string[]): string {
  const crown = brush.repeat(18, () =>
    circle(
      x + brush.between(-120, 120),
      216 + brush.between(-90, 70),
      brush.between(38, 66),
      brush.pick(greens.slice(1)),
    ),
  );
  // Small pale circles, set higher than the crown's centre and painted over it, make the tree look
  // lit from above.
  const light = brush.repeat(12, () =>
    circle(x + brush.between(-110, 90), 176 + brush.between(-70, 60), brush.between(12, 26), greens[0], 0.7),
  );
  return (
    ellipse(x, 470, 150, 16, '#000', 0.14) +
    shape(`M${x - 17} 466 Q${x - 8} 360 ${x - 14} 250 h28 Q${x + 8} 360 ${x + 20} 466 Z`, '#6b4a35') +
    crown +
    light
  );
}

function blanket(brush: Brush): string {
  const { light, accent } = brush.palette;
  const checks = Array.from({ length: 6 }, (_, index) => {
    // The half step keeps lines off the cloth's edges: t runs from 1/12 to 11/12. Each t gives one
    // line running down the cloth, spreading as the cloth widens, and one across it.
    const t = (index + 0.5) / 6;
    return `M${290 + t * 240} 456 L${226 + t * 348} 556 M${282 - t * 56} ${456 + t * 100} H${538 + t * 42}`;
  });
  return [
    shape('M286 456 H534 L586 560 H222 Z', light),
    line(checks.join(' '), accent, 7, 'opacity="0.5"'),
    basket(brush),
    rectangle(466, 430, 20, 60, '#5f8a52', 'rx="5"'),
    rectangle(471, 410, 10, 26, '#5f8a52'),
    rectangle(466, 452, 20, 20, light),
    ellipse(420, 520, 44, 12, '#fff'),
    circle(406, 512, 10, '#c93d54') + circle(424, 510, 11, '#e2603f') + circle(438, 515, 9, '#f3b64c'),
  ].join('');
}

function basket({ palette }: Brush): string {
  return [
    line('M296 466 q44 -76 88 0', '#8a5a34', 7),
    shape('M282 462 h116 l-10 58 h-96 Z', '#b9834f'),
    line('M288 480 H392 M290 498 H390', '#8a5a34', 4, 'opacity="0.7"'),
    shape('M278 456 h124 v13 h-124 Z', '#8a5a34'),
    shape('M340 456 q20 -22 48 0 l4 22 q-30 8 -52 -2 Z', palette.accent),
  ].join('');
}

function kite({ palette }: Brush, x: number): string {
  // The string starts at y 190, inside the kite's lower tip at 200, so the kite painted next hides
  // the join.
  return [
    line(`M${x} 190 Q${x - 30} 300 ${x - 76} 396`, palette.near, 1.5, 'opacity="0.5"'),
    shape(`M${x} 96 l38 46 l-38 58 l-38 -58 Z`, palette.accent),
    shape(`M${x} 96 l38 46 h-76 Z`, palette.light, 'opacity="0.55"'),
  ].join('');
}
