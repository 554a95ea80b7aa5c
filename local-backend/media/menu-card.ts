/**
 * Writes a small PDF by hand, without a library. The file name becomes the title and selects the
 * price list; the words then become drawing commands in a content stream. The objects are joined
 * while their positions are recorded, because the table at the end must give the offset of each
 * one.
 */
type Line = [name: string, price: number];

const drinks: Line[] = [
  ['Flat white', 38],
  ['Filter of the day', 42],
  ['Cortado', 35],
  ['Iced cinnamon coffee', 48],
  ['Chocolate, thick', 52],
  ['Cardamom bun', 38],
];
const beans: Line[] = [
  ['House blend, 250 g', 145],
  ['Guji, floral, 250 g', 190],
  ['Huila, caramel, 250 g', 175],
  ['Night shift, dark, 250 g', 140],
  ['Decaf, still good, 250 g', 160],
];

/** Creates a one-page PDF menu, like those that venues upload. Its title and content depend on the file name. */
export function menuCard(fileName: string): Buffer {
  // "house-beans.pdf" becomes "House Beans". Removing everything except ASCII word characters and
  // spaces also removes brackets and backslashes, which have a special meaning in the PDF string
  // that `write` creates.
  const title = fileName
    .replace(/\.pdf$/, '')
    .replaceAll('-', ' ')
    .replace(/[^\w ]/g, '')
    .replace(/\b[a-z]/g, (letter) => letter.toUpperCase());
  const rows = (/beans/i.test(title) ? beans : drinks).map(
    ([name, price], row) => write(60, 520 - row * 56, 20, name) + write(480, 520 - row * 56, 20, `R ${price}`),
  );
  const text = `BT ${write(60, 620, 30, title)}${rows.join('')}${write(60, 120, 14, 'Ask us what else is good today.')} ET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 720] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Times-Roman >>',
  ];
  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    // An offset counts characters, which equals bytes only while the text is written as Latin-1.
    // The first is 9, the length of the header. An entry must be exactly 20 bytes, hence the
    // padding and the space before the line break.
    const offset = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${offsets.join('')}`;
  const trailer = `trailer << /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`;
  return Buffer.from(file + table + trailer, 'latin1');
}

function write(x: number, y: number, size: number, words: string): string {
  // `Tm` sets an absolute position, measured from the bottom of the page, so pieces of text don't
  // depend on each other's order.
  return `/F1 ${size} Tf 1 0 0 1 ${x} ${y} Tm (${words}) Tj `;
}
