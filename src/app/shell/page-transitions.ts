import { Directive, inject } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { inCallOrder } from 'app/core/in-call-order';

/** Runs page transitions one after the other, so that the page that was opened last stays visible. */
@Directive({ selector: 'ion-router-outlet' })
export class TransitionsInOrder {
  constructor() {
    const stack = inject(IonRouterOutlet)['stackCtrl'];

    // Ionic would start all waiting transitions at once. The end of the first transition would then hide the page
    // that the second transition has just shown.
    const wait = stack['wait'].bind(stack);
    const inOrder = inCallOrder();
    stack['wait'] = (task: () => Promise<unknown>) => inOrder(() => wait(task));

    // Add the class `ion-page` as soon as a page is created, since its large title finds the page by this class. Ionic
    // adds the class only when it shows the page, which may be too late.
    const createView = stack.createView.bind(stack);
    stack.createView = (...page: Parameters<typeof createView>) => {
      const view = createView(...page);
      view.element.classList.add('ion-page', 'ion-page-invisible');
      return view;
    };

    // If another page was opened during a swipe back, the end of the swipe would close that page or leave it blank.
    const [start, end] = [stack.startBackTransition.bind(stack), stack.endBackTransition.bind(stack)];
    let swiped = stack.getActiveView();
    stack.startBackTransition = () => {
      swiped = stack.getActiveView();
      return start();
    };
    stack.endBackTransition = (isBack: boolean) => {
      if (stack.getActiveView() === swiped) end(isBack);
      // The swiped page stays in the navigation stack, but the swipe has hidden it: show it again.
      else swiped?.element.style.removeProperty('display');
    };
  }
}
