import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/common';
import { type Darkness, PhoneService } from './phone.service';

/** Returns a function that sets whether the page or the modal around the component has a dark header. */
export function injectStatusBarStyle() {
  const phone = inject(PhoneService);
  const modal = inject(IonModalToken, { optional: true });
  return (dark: Darkness) => phone.setStatusBarStyle(dark, modal);
}
