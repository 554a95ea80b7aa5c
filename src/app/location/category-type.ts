import { names } from 'app/api/enums/names';

/** Whose categories a screen shows: those of venues or those of events. */
export const CategoryType = names('ENTITY', 'EVENT');
export type CategoryType = keyof typeof CategoryType;
