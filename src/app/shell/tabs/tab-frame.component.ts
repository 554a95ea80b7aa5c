import { Component, ContentChild, ContentChildren, QueryList, ViewChild } from '@angular/core';
import { IonTabs } from '@ionic/angular/common';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { TransitionsInOrder } from '../page-transitions';

/** Pages in tabs, each with a history of its own. The kit's ready-made frame downloads all of the kit's controls. */
@Component({
  selector: 'ion-tabs',
  imports: [IonRouterOutlet, TransitionsInOrder],
  template: `
    <div #tabsInner>
      <ion-router-outlet
        #outlet
        tabs="true"
        (stackWillChange)="onStackWillChange($event)"
        (stackDidChange)="onStackDidChange($event)"
      />
    </div>
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      position: absolute;
      inset: 0;
      contain: layout size style;
    }

    div {
      --ion-safe-area-bottom: 0px; // the tab bar keeps clear of the phone's

      flex: 1;
      position: relative;
      contain: layout size style;
    }
  `,
})
export class TabFrame extends IonTabs {
  @ViewChild('outlet', { read: IonRouterOutlet }) override outlet!: IonRouterOutlet;
  @ContentChild(IonTabBar) override tabBar!: IonTabBar;
  @ContentChildren(IonTabBar) override tabBars!: QueryList<IonTabBar>;
  /** Tabs without addresses, which the app has none of. */
  override readonly tabs = new QueryList<never>();
}
