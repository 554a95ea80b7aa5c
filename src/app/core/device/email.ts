import { EmailComposer, type OpenOptions } from 'capacitor-email-composer';
import { htmlToText } from '../utils/helpers/text';
import { otherApps } from './other-apps';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

export type EmailOptions = Pick<OpenOptions, 'to' | 'subject' | 'body' | 'isHtml'>;

const composer = phonePlugin('EmailComposer', EmailComposer);

/** Opens an e-mail draft. If there is no e-mail app, returns false or rejects. */
export async function composeEmail(options: EmailOptions): Promise<boolean> {
  // Without a mail account, the composer would crash the app on an iPhone: open a "mailto:" link instead, as in
  // browsers.
  if (isNative && (await composer.hasAccount()).hasAccount) {
    await composer.open(options);
    return true;
  }
  const { to = [], subject = '', body = '', isHtml } = options;
  const receivers = to.map((address) => encodeURIComponent(address).replace('%40', '@'));
  const text = isHtml ? htmlToText(body) : body;
  return otherApps.open(`mailto:${receivers}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(text)}`);
}
