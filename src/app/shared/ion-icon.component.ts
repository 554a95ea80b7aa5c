import { ChangeDetectionStrategy, Component, ElementRef, NgZone, inject } from '@angular/core';
import { ProxyCmp } from '@ionic/angular/common';
import { defineCustomElement } from '@ionic/core/components/ion-icon.js';

const inputs = ['color', 'icon', 'ios', 'md', 'name', 'size', 'src'];

/** An icon. Ionic's own Angular component would add a rendering library to the first download. */
@ProxyCmp({ defineCustomElementFn: defineCustomElement, inputs })
@Component({
  selector: 'ion-icon',
  template: '',
  // eslint-disable-next-line @angular-eslint/no-inputs-metadata-property -- Ionic passes them on to the element
  inputs,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IonIcon {
  declare color?: string;
  declare icon?: string;
  declare ios?: string;
  declare md?: string;
  declare name?: string;
  declare size?: string;
  declare src?: string;

  // Ionic accesses the element through these fields.
  protected readonly el = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly z = inject(NgZone);
}
