/*
 * Draws an open menu: one spread is picked, and its two pages are set side by side on a sheet of
 * paper with a fold down the middle. The page helper lays out a heading and its dishes from a left
 * edge, and the text helper gives all the lettering one colour and typeface.
 */
import type { Brush } from '../brush.ts';
import { background, circle, line, rectangle } from '../shapes.ts';

type Page = [title: string, ...dishes: [name: string, price: number][]];

/**
 * Pages are stored in pairs so that the left and right always belong together. Four dishes fill a
 * page: the rows fall at y 262, 332, 402 and 472, while a fifth would put its dotted rule at 564,
 * past the paper's lower edge at 562.
 */
const spreads: [Page, Page][] = [
  [
    ['To begin', ['Smoked oysters', 165], ['Beef tartare', 140], ['Charred bread', 60], ['Bone marrow', 125]],
    ['From the coals', ['Sirloin, 300 g', 295], ['Ribeye on the bone', 420], ['Flat iron', 240], ['Sea bream', 265]],
  ],
  [
    ['Beside it', ['Burnt leeks', 75], ['Chips, twice', 65], ['Green leaves', 60], ['Smoked butter', 35]],
    ['To end', ['Burnt cheesecake', 95], ['Salted chocolate', 90], ['Honey ice cream', 70], ['A small brandy', 110]],
  ],
  [
    ['By the glass', ['Chenin, cold', 80], ['Cinsault, light', 85], ['Syrah, dark', 105], ['Something sweet', 90]],
    ['By the bottle', ['Old vine Chenin', 380], ['Grenache', 420], ['Cabernet', 560], ['The last Pinotage', 890]],
  ],
];

/** A printed menu, open at two pages. */
export function menu(brush: Brush): string {
  const { middle, near, accent } = brush.palette;
  const [left, right] = brush.pick(spreads);
  return [
    background(brush.pick([middle, near])),
    background('url(#fall)'),
    rectangle(32, 42, 752, 532, '#000', 'rx="6" opacity="0.25"'),
    rectangle(24, 30, 752, 532, '#fffaf0', 'rx="6"'),
    page(left, 48, accent),
    page(right, 424, accent),
    line('M400 30 V562', '#000', 2, 'opacity="0.12"'),
  ].join('');
}

function page([title, ...dishes]: Page, x: number, accent: string): string {
  // A page is 328 wide, so this is its centre; for the left page, 48 + 164 = 212.
  const middle = x + 164;
  const rows = dishes.map(([name, price], row) => {
    const y = 262 + row * 70;
    return (
      text(x, y, name, 'font-size="27"') +
      text(x + 328, y, `${price}`, 'font-size="27" text-anchor="end"') +
      line(`M${x} ${y + 22} H${x + 328}`, '#2b2420', 1, 'stroke-dasharray="1 6" opacity="0.5"')
    );
  });
  return [
    circle(middle, 92, 9, accent),
    text(middle, 162, title, 'font-size="38" font-style="italic" text-anchor="middle"'),
    line(`M${middle - 30} 190 H${middle + 30}`, accent, 3),
    ...rows,
  ].join('');
}

/**
 * The content goes into the markup as it stands, so titles and names must hold no bare ampersand
 * or angle bracket.
 */
function text(x: number, y: number, content: string, more: string): string {
  return `<text x="${x}" y="${y}" fill="#2b2420" font-family="Georgia, serif" ${more}>${content}</text>`;
}
