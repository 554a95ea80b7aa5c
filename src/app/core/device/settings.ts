import { isNative } from './platform';
import { phonePlugin } from './played-phone';

/** Opens a page of the phone's settings. iOS leads to no other than the app's own. */
export async function openSettings(page: 'ApplicationDetails' | 'Location'): Promise<void> {
  if (!isNative) return;
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
  await phonePlugin('NativeSettings', NativeSettings).open({
    optionAndroid: AndroidSettings[page],
    optionIOS: IOSSettings.App,
  });
}
