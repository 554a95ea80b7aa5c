import { SystemBarType, SystemBars, SystemBarsStyle } from '@capacitor/core';
import { isDarkMode } from './color-scheme';
import { isAndroid, isNative } from './platform';
import { phonePlugin } from './played-phone';

const bars = phonePlugin('SystemBars', SystemBars);

/** Gives the phone's system bars light text and buttons in dark mode, and where the app behind them is dark. */
export async function styleSystemBars(isTopDark: boolean, isBottomDark: boolean): Promise<void> {
  if (!isNative) return;
  await bars.setStyle({ bar: SystemBarType.StatusBar, style: styleOn(isTopDark) });
  // The bar with Android's back and home buttons. An iPhone would apply its style to the status bar.
  if (isAndroid) await bars.setStyle({ bar: SystemBarType.NavigationBar, style: styleOn(isBottomDark) });
}

const styleOn = (isDark: boolean) =>
  isDarkMode() || (isDark && isAppBehindBars()) ? SystemBarsStyle.Dark : SystemBarsStyle.Light;

/**
 * Whether the app extends behind the system bars. Android places older web views between the bars, and sets this
 * inset to 0.
 */
const isAppBehindBars = () => document.documentElement.style.getPropertyValue('--safe-area-inset-top') !== '0px';
