import { translate } from 'app/core/language/texts';

type Thing = 'list' | 'place';

/** A count with its noun: "1 Place", "3 Places". */
export const counted = (count: number | null | undefined, thing: Thing): string =>
  `${count ?? 0} ${nounFor(count, thing)}`;

/** The noun for a count: "Place" or "Places". */
export const nounFor = (count: number | null | undefined, thing: Thing): string =>
  translate(`WISH_LIST.${thing}${count === 1 ? '' : 's'}`);
