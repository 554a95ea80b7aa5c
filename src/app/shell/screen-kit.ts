import { type EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import { type IonicConfig, initialize } from '@ionic/core/components';

/** Sets up Ionic. Ionic's own provider would add modals and popovers to the first download. */
export function provideScreenKit(config: IonicConfig & { useSetInputAPI: true }): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    AngularDelegate,
    provideComponentInputBinding(),
    provideAppInitializer(() => {
      followKeyboard(document.documentElement.classList);
      initialize(config);
    }),
  ]);
}

/**
 * Sets the class `by-keyboard` on the root element while the user navigates by keyboard. Only then does the focused
 * control have an outline. The browser's `:focus-visible` isn't enough: it may also match when a script sets the focus
 * after a tap.
 */
function followKeyboard(root: DOMTokenList): void {
  const note = ({ key, target }: KeyboardEvent) => {
    // In a text field, arrow keys move the cursor, and don't count as navigation.
    if (key === 'Tab' || (/^Arrow/.test(key) && !(target as Element).matches(':read-write'))) root.add('by-keyboard');
  };
  addEventListener('keydown', note, true);
  // The fields for payment cards are in iframes. When the Tab key moves the focus out of an iframe, the app gets only
  // the `keyup` event.
  addEventListener('keyup', note, true);
  addEventListener('pointerdown', () => root.remove('by-keyboard'), true);

  const { focus } = HTMLElement.prototype;
  HTMLElement.prototype.focus = function (options) {
    // Scroll to the focused control only while the user navigates by keyboard. But always scroll to a text field: the
    // phone's on-screen keyboard could cover it.
    const scrolls = root.contains('by-keyboard') || this.matches(':read-write');
    focus.call(this, scrolls ? options : { ...options, preventScroll: true });
  };
}
