import { answered$, isSilent } from 'app/api/reach';
import { addIcons } from 'ionicons';
import { auditTime, delay, fromEvent, map, merge } from 'rxjs';

/**
 * In a browser each icon is a request, and the kit never asks again for one that got lost. This does, once the line is
 * good. An icon that was blank a while ago and still is isn't merely late.
 */
export function bringLostIcons(): void {
  // Whoever fills in a form may ask nothing of the backend for a while.
  merge(answered$, fromEvent(window, 'online'), fromEvent(document, 'click'))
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
  // A hotel's own page has answered.
  if (!isDrawing && isSilent()) return;
  // One that is missing isn't asked for again.
  addIcons({ [name]: `data:image/svg+xml;utf8,${isDrawing ? file : '<svg/>'}` });
  for (const icon of blankIcons().filter((each) => each.name === name)) {
    icon.name = undefined;
    icon.name = name;
  }
}

const blankIcons = () => [...document.querySelectorAll('ion-icon')].filter(isBlank);

const isBlank = ({ name, shadowRoot }: HTMLIonIconElement) => !!name && !shadowRoot?.querySelector('svg');
