/*
 * Switches the status bar between light and dark letters through the object that `phonePlugin`
 * returns, and does nothing when `isNative` is false.
 */
import { StatusBar, Style } from '@capacitor/status-bar';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

const statusBar = phonePlugin('StatusBar', StatusBar);

/** A dark status bar has light letters. */
export async function styleStatusBar(dark: boolean): Promise<void> {
  if (isNative) await statusBar.setStyle({ style: dark ? Style.Dark : Style.Light });
}
