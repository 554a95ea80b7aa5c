import { environment } from 'environments/environment';

/** The location of the device's IP address. */
export interface IpLocation {
  city?: string;
  country_name?: string;
  latitude?: number;
  longitude?: number;
}

/** Looks up the location of the device's IP address. Returns null if that fails. */
export function fetchIpLocation(): Promise<IpLocation | null> {
  return execJSONP<IpLocation>(environment.ipLocation, 'callback').catch((error: unknown) => {
    console.error(error);
    return null;
  });
}

/** Fetches a response of the form `callback({...})` and parses its data, without running it as a script. */
export async function execJSONP<T>(url: string, callbackName: string): Promise<T> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`${response.status} from ${new URL(url).host}`);
  return unwrap(await response.text(), callbackName) as T;
}

function unwrap(answer: string, callbackName: string): unknown {
  const text = answer.trim().replace(/;$/, '').trimEnd();
  const start = `${callbackName}(`;
  if (!text.startsWith(start) || !text.endsWith(')')) throw new Error(`The answer is no call of ${callbackName}`);
  return JSON.parse(text.slice(start.length, -1));
}
