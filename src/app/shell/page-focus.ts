import { isRendered } from 'app/core/is-rendered';
import { isInOverlay, isOverlayThere } from 'app/core/utils/overlay-on-top';
import { focusHeading, focusLine } from 'app/shared/focus-line';

/**
 * Milliseconds between two searches for the page's heading, and milliseconds after which the search ends. The heading
 * may appear late, once the page's record has loaded.
 */
const [pause, longestWaitForRecord] = [250, 5000];

/**
 * Moves the focus for users of screen readers and keyboards. On a new page, focuses the heading. On a page to which the
 * user returns, focuses the control that they used last.
 */
export function focusPages(used = pathToFocus()): void {
  /** For each page, the last control that the user used before leaving it. */
  const left = new WeakMap<HTMLElement, HTMLElement>();
  let leaving: HTMLElement | undefined;
  let waiting: ReturnType<typeof setTimeout> | undefined;

  const arrive = (page: HTMLElement, patience: number, heard?: HTMLElement) => {
    // A list that reloads may remove the row that has the focus: then set the focus again.
    if (!heard?.isConnected && !isOverlayThere()) {
      const { activeElement, body } = document;
      // Move the focus only if no element has it, or if it is still on the previous page. After a tap on the tab bar,
      // the tab bar keeps the focus.
      if (activeElement !== body && !leaving!.contains(activeElement)) return;
      heard = left.get(page);
      heard?.focus();
      if (!heard?.matches(':focus')) heard = focusHeading(page);
    }
    if (patience) waiting = setTimeout(arrive, pause, page, patience - pause, heard);
  };

  // Ignore controls in a modal. If one of them opens the next page, a return should focus the control that opened the
  // modal.
  const note = (event: Event) => {
    if (!isInOverlay(event.target as HTMLElement)) used = event.composedPath();
  };
  listen('focusin', note);
  // On an iPhone, a tap doesn't focus a control, so `focusin` isn't enough.
  listen('click', (event) => {
    note(event);
    clearTimeout(waiting);
  });
  listen('keydown', (event) => {
    if (/^( |Page|Home|End|Arrow(Up|Down))/.test((event as KeyboardEvent).key)) prepareScrolling();
  });
  listen('ionViewWillLeave', ({ target }) => {
    const page = target as HTMLElement;
    // Ionic fires this event for modals, too: ignore them.
    if (isInOverlay(page)) return;
    clearTimeout(waiting);
    leaving = page;
    const button = (used as HTMLElement[]).find(({ tabIndex }) => tabIndex >= 0);
    // Don't return to a text field: focusing it would open the phone's keyboard again.
    if (used.includes(page) && button?.matches(':not(input, textarea)')) left.set(page, button);
    else left.delete(page);
  });
  listen('ionViewDidEnter', ({ target }) => {
    // At the start of the app, there is no previous page, and the focus stays where it is.
    if (leaving && !isInOverlay(target as HTMLElement)) arrive(target as HTMLElement, longestWaitForRecord);
  });
}

const listen = (event: string, act: (event: Event) => void) => document.addEventListener(event, act, { capture: true });

/**
 * Focuses the page's scrolling area, since keys only scroll the area with the focus. Does nothing if the focus is on a
 * control, in that area, in a toast or in another overlay.
 */
function prepareScrolling(): void {
  const lines = 'body, [tabindex="-1"]:not(ion-content *, ion-toast)';
  if (!document.activeElement?.matches(lines) || isOverlayThere()) return;
  const areas = document.querySelectorAll<HTMLElement>('ion-content, .ion-content-scroll-host');
  const area = [...areas].findLast(isRendered);
  const scroller = area?.shadowRoot?.querySelector<HTMLElement>('.inner-scroll') ?? area;
  if (!scroller) return;
  scroller.style.outline = 'none';
  focusLine(scroller);
}

/**
 * Returns the focused element and its ancestors, innermost first and across shadow roots, like
 * `event.composedPath()`.
 */
function pathToFocus(): EventTarget[] {
  let node: Node | null | undefined = document.activeElement;
  while ((node as Element).shadowRoot?.activeElement) node = (node as Element).shadowRoot!.activeElement;
  const path: EventTarget[] = [];
  for (; node; node = node.parentNode ?? (node as ShadowRoot).host) path.push(node);
  return path;
}
