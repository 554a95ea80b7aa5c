/*
 * Turns coordinates and colours into strings of SVG elements, which can be joined in the order in
 * which they should be painted. The basic functions insert their arguments unchanged, and larger
 * parts such as `sky`, `hills` and `water` are put together from them. References such as
 * `url(#sky)`, `url(#glow)`, `url(#fall)` and `url(#soft)` need definitions with these ids in the
 * surrounding SVG.
 */
import type { Brush } from './brush.ts';

/** The size of the demo pictures. Their important part is in the middle, since screens cut off the edges. */
export const width = 800;
export const height = 600;

export function background(fill: string): string {
  return rectangle(0, 0, width, height, fill);
}

/**
 * `more` goes into the tag as it is, so it has to consist of complete attributes, such as
 * `rx="3"`.
 */
export function rectangle(x: number, y: number, w: number, h: number, fill: string, more = ''): string {
  return `<rect x="${x}" y="${y}" width="${w}" height="${h}" fill="${fill}" ${more}/>`;
}

export function ellipse(x: number, y: number, rx: number, ry: number, fill: string, opacity = 1): string {
  return `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" opacity="${opacity}"/>`;
}

export function circle(x: number, y: number, r: number, fill: string, opacity = 1): string {
  return ellipse(x, y, r, r, fill, opacity);
}

export function shape(d: string, fill: string, more = ''): string {
  return `<path d="${d}" fill="${fill}" ${more}/>`;
}

export function line(d: string, stroke: string, thickness: number, more = ''): string {
  return `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${thickness}" stroke-linecap="round" ${more}/>`;
}

/** Light that fades out around a point. */
export function glow(x: number, y: number, r: number, opacity = 1): string {
  return circle(x, y, r, 'url(#glow)', opacity);
}

/** The sky with a low sun, left or right of the middle. */
export function sky(brush: Brush, horizon: number): string {
  // The two ranges keep the sun's centre out of the stretch from 290 to 510.
  const x = brush.pick([brush.between(190, 290), brush.between(510, 610)]);
  const y = horizon - brush.between(30, 110);
  return (
    background('url(#sky)') + glow(x, y, 330, 0.75) + circle(x, y, brush.between(38, 58), brush.palette.light, 0.95)
  );
}

/** Hills across the whole width. */
export function hills(brush: Brush, y: number, rise: number, fill: string): string {
  // Eight curves of this width run from x = -60 to 980, beyond both edges of the picture. The last
  // one starts at 850, since the loop goes on while `x` is below 860.
  const step = 130;
  // In SVG a larger y is lower, so `y` is the lowest level of the crest and `rise` the most it can
  // be above that.
  let crest = y - brush.between(0, rise);
  let d = `M-60 ${height} V${crest}`;
  for (let x = -60; x < width + 60; x += step) {
    // The control points have the heights of the curve's two ends. This makes the crest level
    // wherever two curves meet, so there are no kinks.
    const next = y - brush.between(0, rise);
    d += ` C${x + step / 2} ${crest} ${x + step / 2} ${next} ${x + step} ${next}`;
    crest = next;
  }
  return shape(`${d} V${height} Z`, fill);
}

/** Calm water with reflected light. */
export function water(brush: Brush, top: number, bottom: number): string {
  const { far, light } = brush.palette;
  // The glints are made first but come last in the result, since the two layers of water would
  // otherwise cover them.
  const glints = brush.repeat(16, () => {
    const y = brush.between(top + 6, bottom);
    // The opacity is made by writing a digit after "0.", so 3 becomes 0.3. This works only with
    // whole numbers below 10.
    return rectangle(
      brush.between(140, 560),
      y,
      brush.between(40, 170),
      2,
      light,
      `rx="1" opacity="0.${brush.between(2, 4)}"`,
    );
  });
  return rectangle(0, top, width, bottom - top, far) + rectangle(0, top, width, bottom - top, 'url(#fall)') + glints;
}

export function steam(x: number, y: number, rise: number): string {
  // `t` mirrors the control point of `q`, so a wisp bends to the left, then equally far to the
  // right, and ends exactly `h` above its start.
  const wisp = (dx: number, h: number) =>
    line(`M${x + dx} ${y} q-26 ${-h / 4} 0 ${-h / 2} t0 ${-h / 2}`, '#fff', 13, 'filter="url(#soft)" opacity="0.42"');
  return wisp(-38, rise * 0.8) + wisp(4, rise) + wisp(44, rise * 0.7);
}
