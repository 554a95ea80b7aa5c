import { textOf } from 'app/core/language/texts';

/** A cuisine, a diet or a vibe in the user's language. One that only records or links know keeps its name. */
export const valueName = (value: string) => textOf(`FILTER.VALUES.${value}`) ?? value;
