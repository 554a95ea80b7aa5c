import { Directive, inject } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { inCallOrder } from 'app/core/in-call-order';

/** Lets one page come on view after the other, and the last one that was called for stay there. */
@Directive({ selector: 'ion-router-outlet' })
export class TransitionsInOrder {
  constructor() {
    const stack = inject(IonRouterOutlet)['stackCtrl'];

    // The kit starts all that wait at once, and the end of the first one hides the page that the second has just shown.
    const wait = stack['wait'].bind(stack);
    const inOrder = inCallOrder();
    stack['wait'] = (task: () => Promise<unknown>) => inOrder(() => wait(task));

    // A page's large heading looks for the page's header as soon as it is drawn, which may be before the page comes on view.
    const createView = stack.createView.bind(stack);
    stack.createView = (...page: Parameters<typeof createView>) => {
      const view = createView(...page);
      view.element.classList.add('ion-page', 'ion-page-invisible');
      return view;
    };

    // A swipe back that ends after another page was called for would lead away from that one, or leave it white.
    const [start, end] = [stack.startBackTransition.bind(stack), stack.endBackTransition.bind(stack)];
    let swiped = stack.getActiveView();
    stack.startBackTransition = () => {
      swiped = stack.getActiveView();
      return start();
    };
    stack.endBackTransition = (isBack: boolean) => {
      if (stack.getActiveView() === swiped) end(isBack);
      // The swipe has hidden the page that stays now.
      else swiped?.element.style.removeProperty('display');
    };
  }
}
