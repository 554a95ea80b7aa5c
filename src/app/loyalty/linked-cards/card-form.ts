import { backendEnv } from 'app/api/backend-env';
import type { LinkedCard, User } from 'app/api/models/user';
import { isRendered } from 'app/core/is-rendered';
import { translate } from 'app/core/language/texts';
import { loadScript } from 'app/core/load-script';
import { helpPage } from 'app/core/utils/help-site';
import { environment } from 'environments/environment';

/** The payment provider's form for browsers. Users enter card numbers only in this form, so the app never sees them. */
interface CardForm {
  openForm(): void;
  closeForm(): void;
}

/** The error of the form if it couldn't link a card. */
export interface CardFormError {
  message?: string;
}

declare global {
  // Global variables for the script of the payment provider's form. The script defines `Fidel`. The app defines the
  // other two, and the script uses them.
  var Fidel: CardForm | undefined;
  var fidelUserMetadata: object | undefined;
  var fidelCallback: ((error: CardFormError | null | undefined, card?: LinkedCard) => void) | undefined;
}

/** The attributes of the form's script, which contain the form's settings and texts. */
const attributes = () => ({
  id: 'fidel-form',
  'data-auto-open': 'false',
  'data-auto-close': 'false',
  'data-key': environment.fidel.sdk_key,
  'data-program-id': environment.fidel.programId,
  'data-callback': 'fidelCallback',
  'data-metadata': 'fidelUserMetadata',
  'data-company-name': 'Zelk Trovane',
  'data-country-code': 'GBR',
  'data-allowed-countries': 'GBR,IRL',
  'data-lang': 'en',
  'data-logo': environment.fidel.logo,
  'data-title': translate('LINKED_CARDS.FORM.title'),
  'data-subtitle': translate('LINKED_CARDS.FORM.subtitle'),
  'data-button-title': translate('LINKED_CARDS.FORM.title'),
  // Tells users how to unlink a card. Not translated, because the form inserts this text into an English sentence.
  'data-delete-instructions': 'tapping remove in your settings page.',
  'data-privacy-url': helpPage('docs/privacy-policy'),
  'data-background-color': '#ffffff',
  'data-button-color': '#000000',
  'data-button-title-color': '#ffffff',
  'data-title-color': '#000000',
  'data-subtitle-color': '#000000',
  'data-terms-color': '#000000',
});

/**
 * Loads the form, unless it is already loaded. The form reports its result as the event "fidel-card-event" on
 * `document`.
 */
export async function loadCardForm(user: User): Promise<CardForm> {
  globalThis.fidelUserMetadata = cardLinkMetadata(user);
  globalThis.fidelCallback = (error, card) =>
    document.dispatchEvent(new CustomEvent('fidel-card-event', { detail: error ? { error } : { card } }));
  await loadScript(environment.fidel.script, attributes(), () => !!globalThis.Fidel);
  return globalThis.Fidel!;
}

export function isCardFormOpen(): boolean {
  const form = document.querySelector('.fidel-overlay');
  if (!form || !isRendered(form)) return false;
  const { opacity, visibility } = getComputedStyle(form);
  return opacity !== '0' && visibility === 'visible';
}

/** Data that tells the provider which user a card belongs to. */
export function cardLinkMetadata({ id, cognitoUsername, gender, dob }: User) {
  return {
    id: 'zelk-trovane-user-id',
    userId: id,
    cognitoUsername,
    env: backendEnv,
    gender: gender || 'Not Specified',
    dob: dob || undefined,
  };
}
