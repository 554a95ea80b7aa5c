/*
 * Copies text with the browser's own clipboard, or on phones with a plugin that is imported only
 * when needed.
 */
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

export async function copy(text: string): Promise<void> {
  if (!isNative) return navigator.clipboard.writeText(text);
  const { Clipboard } = await import('@capacitor/clipboard');
  return phonePlugin('Clipboard', Clipboard).write({ string: text });
}
