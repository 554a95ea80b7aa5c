import { isNative } from './platform';
import { phonePlugin } from './played-phone';

/** Opens a page of the phone's settings. iOS always opens the app's own page. */
export async function openSettings(page: 'ApplicationDetails' | 'Location'): Promise<void> {
  if (!isNative) return;
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
  await phonePlugin('NativeSettings', NativeSettings).open({
    optionAndroid: AndroidSettings[page],
    optionIOS: IOSSettings.App,
  });
}
