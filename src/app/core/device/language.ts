import { Capacitor } from '@capacitor/core';
import { Device } from '@capacitor/device';

/** The language that the device is set to, without its region: "en", "af". */
export async function deviceLanguage(): Promise<string> {
  return Capacitor.isNativePlatform() ? (await Device.getLanguageCode()).value : navigator.language.split('-')[0];
}
