import { translate } from 'app/core/language/texts';

/** The two halves of a sentence about an event, whose name stands out between them. */
export const aroundEvent = (key: string): string[] => translate(key, { event: '\n' }).split('\n');
