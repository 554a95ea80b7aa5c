import { translate } from 'app/core/language/texts';

type Thing = 'list' | 'place';

/** "1 Place", "3 Places". */
export const counted = (count: number | null | undefined, thing: Thing): string =>
  `${count ?? 0} ${nounFor(count, thing)}`;

/** What stands below or after the number. */
export const nounFor = (count: number | null | undefined, thing: Thing): string =>
  translate(`WISH_LIST.${thing}${count === 1 ? '' : 's'}`);
