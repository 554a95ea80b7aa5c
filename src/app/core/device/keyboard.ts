/*
 * Hides the on-screen keyboard: through the plugin on phones, and in browsers by taking the focus
 * from the text field.
 */
import { Keyboard } from '@capacitor/keyboard';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

const keyboard = phonePlugin('Keyboard', Keyboard);

export async function hideKeyboard(): Promise<void> {
  if (isNative) await keyboard.hide();
  else document.querySelector<HTMLElement>(':is(input, textarea):focus')?.blur();
}
