import { inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/common';
import { PhoneService } from './phone.service';

/** Tells whether the header is dark of the page, or of the modal, that the component is in. */
export function injectStatusBarStyle() {
  const phone = inject(PhoneService);
  const modal = inject(IonModalToken, { optional: true });
  return (dark: boolean) => phone.setStatusBarStyle(dark, modal);
}
