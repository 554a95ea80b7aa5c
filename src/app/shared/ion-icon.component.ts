import { ChangeDetectionStrategy, Component, ElementRef, NgZone, inject } from '@angular/core';
import { ProxyCmp } from '@ionic/angular/common';
import { defineCustomElement } from '@ionic/core/components/ion-icon.js';

const inputs = ['color', 'icon', 'ios', 'md', 'name', 'size', 'src'];

/** An icon. The kit's ready-made component draws it with a rendering library of its own, which a start would download. */
@ProxyCmp({ defineCustomElementFn: defineCustomElement, inputs })
@Component({
  selector: 'ion-icon',
  template: '',
  // eslint-disable-next-line @angular-eslint/no-inputs-metadata-property -- the kit hands them on to the element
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

  // The kit reaches the element through these.
  protected readonly el = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly z = inject(NgZone);
}
