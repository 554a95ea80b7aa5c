import { type EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import { type IonicConfig, initialize } from '@ionic/core/components';

/** The kit's own provider would bring its modals and popovers into the first download. */
export function provideScreenKit(config: IonicConfig & { useSetInputAPI: true }): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    AngularDelegate,
    provideComponentInputBinding(),
    provideAppInitializer(() => {
      // Else the kit's styles hide its controls until a server has drawn them.
      document.documentElement.classList.add('ion-ce');
      followKeyboard(document.documentElement.classList);
      initialize(config);
    }),
  ]);
}

/**
 * Keeps the class `by-keyboard` at the root while the user moves by keyboard. Browsers and the kit often set the focus
 * by script; only with this class does the focus show a frame, or scroll to a control that is no text field.
 */
function followKeyboard(root: DOMTokenList): void {
  const note = ({ key, target }: KeyboardEvent) => {
    // In a text field, arrows move the cursor.
    if (key === 'Tab' || (/^Arrow/.test(key) && !(target as Element).matches(':read-write'))) root.add('by-keyboard');
  };
  addEventListener('keydown', note, true);
  // The card fields lie in frames: of a Tab that leaves them, only this event arrives.
  addEventListener('keyup', note, true);
  addEventListener('pointerdown', () => root.remove('by-keyboard'), true);

  const { focus } = HTMLElement.prototype;
  HTMLElement.prototype.focus = function (options) {
    // A text field has to come clear of the phone's keyboard.
    const scrolls = root.contains('by-keyboard') || this.matches(':read-write');
    focus.call(this, scrolls ? options : { ...options, preventScroll: true });
  };
}
