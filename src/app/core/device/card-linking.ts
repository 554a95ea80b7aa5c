import { Capacitor, registerPlugin } from '@capacitor/core';
import type { LinkedCard } from 'app/api/models/user';
import { playedDevice } from './platform';
import { phonePlugin } from './played-phone';

interface FidelCardPlugin {
  /** Returns the linked card. If the user closes the form, the result has no `id`. */
  present(options: object): Promise<LinkedCard | undefined>;
}

/**
 * Whether this build of the app contains the native form for linking a card. If not, the app uses the provider's form
 * for browsers.
 */
export const hasOwnCardForm = playedDevice === 'ios' || Capacitor.isPluginAvailable('FidelCardPlugin');

/** The native form for linking a payment card. */
export const cardLinking = phonePlugin('FidelCardPlugin', registerPlugin<FidelCardPlugin>('FidelCardPlugin'));
