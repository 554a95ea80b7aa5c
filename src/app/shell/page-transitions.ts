import { Directive, inject } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { inCallOrder } from 'app/core/in-call-order';

/**
 * Lets one page come on view after the other. The kit starts all that wait at once, and the end of the first one hides
 * the page that the second has just shown.
 */
@Directive({ selector: 'ion-router-outlet' })
export class TransitionsInOrder {
  constructor() {
    const stack = inject(IonRouterOutlet)['stackCtrl'];
    const wait = stack['wait'].bind(stack);
    const inOrder = inCallOrder();
    stack['wait'] = (task: () => Promise<unknown>) => inOrder(() => wait(task));
  }
}
