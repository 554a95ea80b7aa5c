import { Device } from '@capacitor/device';

/** The language that the device is set to, without its region: "en", "af". */
export async function deviceLanguage(): Promise<string> {
  return (await Device.getLanguageCode()).value;
}
