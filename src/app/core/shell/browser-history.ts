import { Injectable } from '@angular/core';
import { NavController, type NavigationOptions } from '@ionic/angular/nav-controller';

/** Older browsers lack it, and go back as they do by themselves. */
const browserHistory = (window as Partial<Window>).navigation;

/** Steps back in the browser's history where it can: the browser's back button shall not return to a page just left. */
@Injectable()
export class HistoryNavController extends NavController {
  override async navigateBack(url: Parameters<NavController['navigateBack']>[0], options: NavigationOptions = {}) {
    const { href } = new URL(String(url), document.baseURI);
    // The second tap of a double tap; its direction would be left for the next navigation.
    if (href === location.href) return false;
    const before = browserHistory?.entries()[(browserHistory.currentEntry?.index ?? 0) - 1];
    if (before?.url !== href) return super.navigateBack(url, options);
    this.setDirection('back', options.animated, options.animationDirection, options.animation);
    await browserHistory!.traverseTo(before.key).finished;
    return true;
  }
}

/** The browser's back button closes what lies over a page before it leaves the page, as that of a phone does. */
export function closeOverlaysOnBack(): void {
  browserHistory?.addEventListener('navigate', (event) => {
    if (event.navigationType !== 'traverse' || !event.userInitiated || !event.cancelable) return;
    const overlays = [...document.querySelectorAll<HTMLElement>('ion-modal, ion-alert')];
    // One that closes already takes no taps any more.
    if (overlays.some(({ style }) => style.pointerEvents === 'none')) return;
    const close = overlayToClose();
    // Some alerts only go with an answer.
    if (!close && !document.querySelector('ion-alert')) return;
    event.preventDefault();
    close?.();
  });
}

/** What a phone's back button would close; leaving the page has the priority 0. */
function overlayToClose(): (() => void) | undefined {
  let highest = 0;
  let close: (() => void) | undefined;
  const register = (priority: number, handler: () => void) => {
    if (priority > highest) [highest, close] = [priority, handler];
  };
  document.dispatchEvent(new CustomEvent('ionBackButton', { detail: { register } }));
  return close;
}
