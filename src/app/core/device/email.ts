import { EmailComposer, type OpenOptions } from 'capacitor-email-composer';
import { htmlToText } from '../utils/helpers/text';
import { otherApps } from './other-apps';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

export type EmailOptions = Pick<OpenOptions, 'to' | 'subject' | 'body' | 'isHtml'>;

const composer = phonePlugin('EmailComposer', EmailComposer);

/**
 * Opens the phone's e-mail composer, filled in; in a browser, the user's mail program. So does an iPhone whose own mail
 * app has no account: there the composer would end the app. Answers false or fails where there is nothing to write with.
 */
export async function composeEmail(options: EmailOptions): Promise<boolean> {
  if (isNative && (await composer.hasAccount()).hasAccount) {
    await composer.open(options);
    return true;
  }
  const { to = [], subject = '', body = '', isHtml } = options;
  const receivers = to.map((address) => encodeURIComponent(address).replace('%40', '@'));
  const text = isHtml ? htmlToText(body) : body;
  return otherApps.open(`mailto:${receivers}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(text)}`);
}
