import { answered$ } from 'app/api/reach';
import { addIcons } from 'ionicons';
import { auditTime, delay, filter, fromEvent, map, merge } from 'rxjs';

/**
 * In a browser each icon is a request, and the kit never asks again for one that got lost. This does, once the line is
 * good. An icon that was blank a while ago and still is isn't merely late.
 */
export function bringLostIcons(): void {
  merge(answered$, fromEvent(window, 'online'))
    .pipe(
      auditTime(2000),
      map(blankIcons),
      filter((icons) => !!icons.length),
      delay(2000),
    )
    .subscribe((icons) => {
      const names = new Set(blankIcons().map(({ name }) => name!));
      for (const name of names) if (icons.some((icon) => icon.name === name)) bring(name).catch(() => undefined);
    });
}

async function bring(name: string): Promise<void> {
  const file = await (await fetch(`assets/ionicons/svg/${name}.svg`)).text();
  // One that is missing isn't asked for again.
  const drawing = /<svg.*<\/svg>/s.exec(file)?.[0] ?? '<svg/>';
  addIcons({ [name]: `data:image/svg+xml;utf8,${drawing}` });
  for (const icon of blankIcons().filter((each) => each.name === name)) {
    icon.name = undefined;
    icon.name = name;
  }
}

const blankIcons = () =>
  [...document.querySelectorAll('ion-icon')].filter(({ name, shadowRoot }) => name && !shadowRoot?.querySelector('svg'));
