import { EmailComposer, type OpenOptions } from 'capacitor-email-composer';
import { htmlToText } from '../utils/helpers/text';
import { otherApps } from './other-apps';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

export type EmailOptions = Pick<OpenOptions, 'to' | 'subject' | 'body' | 'isHtml'>;

const composer = phonePlugin('EmailComposer', EmailComposer);

/** Opens the phone's e-mail composer, filled in; in a browser, the user's mail program. */
export async function composeEmail(options: EmailOptions): Promise<void> {
  if (isNative) return composer.open(options);
  const { to = [], subject = '', body = '', isHtml } = options;
  const receivers = to.map((address) => encodeURIComponent(address).replace('%40', '@'));
  const text = isHtml ? htmlToText(body) : body;
  await otherApps.open(`mailto:${receivers}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(text)}`);
}
