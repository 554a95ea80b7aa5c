import { isInOverlay, isOverlayThere } from 'app/core/utils/overlay-on-top';
import { focusHeading } from 'app/shared/focus-line';

/** For what comes with the page's record, in ms. */
const [pause, longestWaitForRecord] = [250, 5000];

/** Who listens begins at a page's heading, and comes back to what led them on. So does who uses the keyboard. */
export function focusPages(used = pathToFocus()): void {
  /** What was used last on each page. */
  const left = new WeakMap<HTMLElement, HTMLElement>();
  let leaving: HTMLElement | undefined;
  let waiting: ReturnType<typeof setTimeout> | undefined;

  const arrive = (page: HTMLElement, patience: number, heard?: HTMLElement) => {
    // A list that is read again may take the row away.
    if (!heard?.isConnected && !isOverlayThere()) {
      const { activeElement, body } = document;
      // The button that led on or back may still have the focus; the tab bar keeps it.
      if (activeElement !== body && !leaving!.contains(activeElement)) return;
      heard = left.get(page);
      heard?.focus();
      if (!heard?.matches(':focus')) heard = focusHeading(page);
    }
    if (patience) waiting = setTimeout(arrive, pause, page, patience - pause, heard);
  };

  // A modal that leads on was opened by something on the page: the way back leads there.
  const note = (event: Event) => {
    if (!isInOverlay(event.target as HTMLElement)) used = event.composedPath();
  };
  listen('focusin', note);
  // iPhones don't focus what is tapped.
  listen('click', (event) => {
    note(event);
    clearTimeout(waiting);
  });
  listen('ionViewWillLeave', ({ target }) => {
    const page = target as HTMLElement;
    // The kit tells of a modal as of a page.
    if (isInOverlay(page)) return;
    clearTimeout(waiting);
    leaving = page;
    const button = (used as HTMLElement[]).find(({ tabIndex }) => tabIndex >= 0);
    // A phone would show its keyboard again for a field.
    if (used.includes(page) && button?.matches(':not(input, textarea)')) left.set(page, button);
    else left.delete(page);
  });
  listen('ionViewDidEnter', ({ target }) => {
    // Not at the start.
    if (leaving && !isInOverlay(target as HTMLElement)) arrive(target as HTMLElement, longestWaitForRecord);
  });
}

const listen = (event: string, act: (event: Event) => void) => document.addEventListener(event, act, { capture: true });

/** From the control inside a kit's element outwards, as an event tells it. */
function pathToFocus(): EventTarget[] {
  let node: Node | null | undefined = document.activeElement;
  while ((node as Element).shadowRoot?.activeElement) node = (node as Element).shadowRoot!.activeElement;
  const path: EventTarget[] = [];
  for (; node; node = node.parentNode ?? (node as ShadowRoot).host) path.push(node);
  return path;
}
