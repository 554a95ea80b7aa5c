import { textOf } from 'app/core/language/texts';

/** The translated name of a cuisine, a diet or a vibe. Without a translation, it is the value itself. */
export const valueName = (value: string) => textOf(`FILTER.VALUES.${value}`) ?? value;
