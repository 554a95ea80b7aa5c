import { registerPlugin } from '@capacitor/core';
import { isIos } from './platform';
import { phonePlugin } from './played-phone';

interface FidelCardPlugin<Card = { id?: string }> {
  /** Answers with the linked card, or with nothing of the kind when the user has left the form. */
  present(options: object): Promise<Card | undefined>;
}

/** Elsewhere the provider's form for browsers is used. */
export const hasOwnCardForm = isIos;

/** The phone's form for linking a payment card. */
export const cardLinking = phonePlugin('FidelCardPlugin', registerPlugin<FidelCardPlugin>('FidelCardPlugin'));
