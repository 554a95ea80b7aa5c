/*
 * Re-exports what it imports, so that one import is enough to use these parts, and hands its base
 * class any instance that a parent injector already holds.
 */
import { NgModule, inject } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { LoadOnceModuleBase } from 'app/core/load-once-module-base';
import { TransitionsInOrder } from './page-transitions';
import { ScannerOverlay } from './scanner-overlay.component';

/** The components and directives in the template of the root component. */
@NgModule({
  imports: [IonApp, IonRouterOutlet, TransitionsInOrder, ScannerOverlay],
  exports: [IonApp, IonRouterOutlet, TransitionsInOrder, ScannerOverlay],
})
export class RootUiModule extends LoadOnceModuleBase {
  constructor() {
    // Without `skipSelf`, the module would ask for itself while being created. `optional` gives
    // null if no parent has it.
    super(inject(RootUiModule, { optional: true, skipSelf: true }), 'RootUiModule');
  }
}
