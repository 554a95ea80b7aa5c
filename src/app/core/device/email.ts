import { EmailComposer, type OpenOptions } from 'capacitor-email-composer';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

export type EmailOptions = Pick<OpenOptions, 'to' | 'subject' | 'body' | 'isHtml'>;

const composer = phonePlugin('EmailComposer', EmailComposer);

/** Opens the phone's e-mail composer, filled in. */
export async function composeEmail(options: EmailOptions): Promise<void> {
  if (isNative) await composer.open(options);
}
