/*
 * Passes Ionic's app frame and router outlet on to the module that imports it, and provides
 * TitleCasePipe for injection.
 */
import { TitleCasePipe } from '@angular/common';
import { NgModule, inject } from '@angular/core';
import { IonApp, IonRouterOutlet } from '@ionic/angular';
import { LoadOnceModuleBase } from '../load-once-module-base';

/** What the root component draws with. */
@NgModule({
  imports: [IonApp, IonRouterOutlet],
  exports: [IonApp, IonRouterOutlet],
  providers: [TitleCasePipe],
})
export class RootUiModule extends LoadOnceModuleBase {
  /**
   * `skipSelf` starts the search in the parent injector, as the module would otherwise ask for
   * itself; `optional` gives null if there is none.
   */
  constructor() {
    super(inject(RootUiModule, { optional: true, skipSelf: true }), 'RootUiModule');
  }
}
