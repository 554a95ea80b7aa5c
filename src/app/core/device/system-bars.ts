import { SystemBarType, SystemBars, SystemBarsStyle } from '@capacitor/core';
import { isDarkMode } from './color-scheme';
import { isAndroid, isNative } from './platform';
import { phonePlugin } from './played-phone';

const bars = phonePlugin('SystemBars', SystemBars);

/**
 * Styles the phone's status bar and navigation bar. They get light text and buttons in dark mode, or if the app is dark
 * behind them.
 */
export async function styleSystemBars(isTopDark: boolean, isBottomDark: boolean): Promise<void> {
  if (!isNative) return;
  await bars.setStyle({ bar: SystemBarType.StatusBar, style: styleOn(isTopDark) });
  // Only Android has a bar with back and home buttons. An iPhone would apply this style to the status bar.
  if (isAndroid) await bars.setStyle({ bar: SystemBarType.NavigationBar, style: styleOn(isBottomDark) });
}

const styleOn = (isDark: boolean) =>
  isDarkMode() || (isDark && isAppBehindBars()) ? SystemBarsStyle.Dark : SystemBarsStyle.Light;

/**
 * Whether the app extends behind the system bars. It doesn't in older web views on Android, where the safe area's inset
 * is 0.
 */
const isAppBehindBars = () => document.documentElement.style.getPropertyValue('--safe-area-inset-top') !== '0px';
