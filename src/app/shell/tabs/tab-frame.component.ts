import { Component, ContentChild, ContentChildren, QueryList, ViewChild } from '@angular/core';
import { IonTabs } from '@ionic/angular/common';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { TransitionsInOrder } from '../page-transitions';

/**
 * Shows pages in tabs, each with its own navigation stack. Ionic's own component would download all of Ionic's
 * controls.
 */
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
      --ion-safe-area-bottom: 0px; // the tab bar already leaves room for the phone's safe area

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
  /** Ionic lists tabs without routes here. This app has no such tabs. */
  override readonly tabs = new QueryList<never>();
}
