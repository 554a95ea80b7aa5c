import { answered$, isSilent } from 'app/api/reach';
import { addIcons } from 'ionicons';
import { auditTime, delay, fromEvent, map, merge, timer } from 'rxjs';

/**
 * Reloads icons that failed to load, once the connection is back. In a browser each icon is a request, which Ionic
 * never retries. An icon that is still blank after 2 s counts as failed.
 */
export function bringLostIcons(): void {
  // A response from a server proves that the connection works, so look for blank icons then. Also look after each
  // click, since a user who fills in a form may send no requests for a while, and once for the icons of the first page.
  merge(answered$, fromEvent(window, 'online'), fromEvent(document, 'click'), timer(10_000))
    .pipe(auditTime(2000), map(blankIcons), delay(2000))
    .subscribe((icons) => {
      const names = icons.filter(isBlank).map(({ name }) => name!);
      for (const name of new Set(names)) bring(name).catch(() => undefined);
    });
}

async function bring(name: string): Promise<void> {
  const answer = await fetch(`assets/ionicons/svg/${name}.svg`);
  if (answer.status >= 500) return;
  const file = await answer.text();
  const isDrawing = file.startsWith('<svg');
  // The response probably comes from the login page of a public Wi-Fi: try again later.
  if (!isDrawing && isSilent()) return;
  // A missing icon is replaced by an empty image, so that it isn't requested again.
  addIcons({ [name]: `data:image/svg+xml;utf8,${isDrawing ? file : '<svg/>'}` });
  for (const icon of blankIcons().filter((each) => each.name === name)) {
    icon.name = undefined;
    icon.name = name;
  }
}

const blankIcons = () => [...document.querySelectorAll('ion-icon')].filter(isBlank);

const isBlank = ({ name, shadowRoot }: HTMLIonIconElement) => !!name && !shadowRoot?.querySelector('svg');
