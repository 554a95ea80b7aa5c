import { SystemBarType, SystemBars, SystemBarsStyle } from '@capacitor/core';
import { isDarkMode } from './color-scheme';
import { isAndroid, isNative } from './platform';
import { phonePlugin } from './played-phone';

const bars = phonePlugin('SystemBars', SystemBars);

/** Gives the phone's bars light letters and buttons where something dark lies behind them, and in dark mode. */
export async function styleSystemBars(isTopDark: boolean, isBottomDark: boolean): Promise<void> {
  if (!isNative) return;
  await bars.setStyle({ bar: SystemBarType.StatusBar, style: styleOn(isTopDark) });
  // Android's buttons for going back and home. iPhones take every style for that of the status bar.
  if (isAndroid) await bars.setStyle({ bar: SystemBarType.NavigationBar, style: styleOn(isBottomDark) });
}

const styleOn = (isDark: boolean) =>
  isDarkMode() || (isDark && isAppBehindBars()) ? SystemBarsStyle.Dark : SystemBarsStyle.Light;

/** Android keeps older web views between the bars, and tells the page that nothing of it is covered. */
const isAppBehindBars = () => document.documentElement.style.getPropertyValue('--safe-area-inset-top') !== '0px';
