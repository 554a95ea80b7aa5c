import { Capacitor, registerPlugin } from '@capacitor/core';
import type { LinkedCard } from 'app/api/models/user';
import { playedDevice } from './platform';
import { phonePlugin } from './played-phone';

interface FidelCardPlugin {
  /** Answers with the linked card, or with nothing of the kind when the user has left the form. */
  present(options: object): Promise<LinkedCard | undefined>;
}

/** An app built without it uses the provider's form for browsers. */
export const hasOwnCardForm = playedDevice === 'ios' || Capacitor.isPluginAvailable('FidelCardPlugin');

/** The phone's form for linking a payment card. */
export const cardLinking = phonePlugin('FidelCardPlugin', registerPlugin<FidelCardPlugin>('FidelCardPlugin'));
