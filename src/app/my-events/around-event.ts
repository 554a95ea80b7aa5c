import { translate } from 'app/core/language/texts';

/** The two parts of a sentence about an event, before and after the event's name, which is shown in bold. */
export const aroundEvent = (key: string): string[] => translate(key, { event: '\n' }).split('\n');
