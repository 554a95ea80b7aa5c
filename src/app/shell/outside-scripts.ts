import { loadScript } from 'app/core/load-script';
import { environment } from 'environments/environment';

const addresses = [environment.stripe.script, 'https://connect.facebook.net/en_US/fbevents.js'];

/** Card payments and the social network's pixel find their scripts on the page; a first list does without them. */
export function loadOutsideScripts(): void {
  for (const address of addresses) loadScript(address).catch(() => undefined);
}
