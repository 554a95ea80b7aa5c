import { environment } from 'environments/environment';

/** The position of the device's network address. */
export interface IpLocation {
  city?: string;
  country_name?: string;
  latitude?: number;
  longitude?: number;
}

/** Null when the look-up fails. */
export function fetchIpLocation(): Promise<IpLocation | null> {
  return execJSONP<IpLocation>(environment.ipLocation, 'callback').catch((error: unknown) => {
    console.error(error);
    return null;
  });
}

/** Fetches an answer of the form `callback({...})` and reads it as data; it is never run. */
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
