import type { Brush } from '../brush.ts';
import { background, circle, line, rectangle } from '../shapes.ts';

const pages = [
  { title: 'From the coals', dishes: ['Sirloin 300g', 'Ribeye on the bone', 'Flat iron', 'Whole sea bream'] },
  { title: 'Beside it', dishes: ['Bone marrow butter', 'Burnt leeks', 'Chips, twice', 'Green leaves'] },
  { title: 'To begin', dishes: ['Oysters, smoked', 'Beef tartare', 'Charred bread', 'Pickled things'] },
  { title: 'To end', dishes: ['Burnt cheesecake', 'Salted chocolate', 'Honey ice cream', 'A small brandy'] },
  { title: 'By the glass', dishes: ['Chenin, cold', 'Cinsault, light', 'Syrah, dark', 'Something sweet'] },
];

/** A printed menu, lying open. */
export function menu(brush: Brush): string {
  const { middle, near, accent } = brush.palette;
  const first = brush.between(0, pages.length - 1);
  return [
    background(brush.pick([middle, near])),
    background('url(#fall)'),
    rectangle(68, 48, 680, 520, '#000', 'rx="6" opacity="0.25"'),
    rectangle(60, 36, 680, 520, '#fffaf0', 'rx="6"'),
    page(brush, 80, first, accent),
    page(brush, 420, (first + 1) % pages.length, accent),
    line('M400 36 V556', '#000', 2, 'opacity="0.12"'),
  ].join('');
}

function page(brush: Brush, x: number, number: number, accent: string): string {
  const { title, dishes } = pages[number];
  const middle = x + 150;
  const rows = dishes.map((dish, row) => {
    const y = 250 + row * 66;
    return (
      text(x + 10, y, dish, 'font-size="21"') +
      text(x + 290, y, `${brush.between(6, 34) * 10}`, 'font-size="21" text-anchor="end"') +
      line(`M${x + 10} ${y + 22} H${x + 290}`, '#2b2420', 1, 'stroke-dasharray="1 6" opacity="0.5"')
    );
  });
  return [
    circle(middle, 96, 9, accent),
    text(middle, 164, title, 'font-size="34" font-style="italic" text-anchor="middle"'),
    line(`M${middle - 30} 190 H${middle + 30}`, accent, 3),
    ...rows,
  ].join('');
}

function text(x: number, y: number, content: string, more: string): string {
  return `<text x="${x}" y="${y}" fill="#2b2420" font-family="Georgia, serif" ${more}>${content}</text>`;
}
