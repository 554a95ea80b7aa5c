import { Injector, NgModule, inject } from '@angular/core';
import { LoadOnceModuleBase } from './load-once-module-base';

@NgModule()
export class CoreModule extends LoadOnceModuleBase {
  /** For code outside the reach of injection, such as decorators. */
  static injector: Injector;

  constructor() {
    super(inject(CoreModule, { optional: true, skipSelf: true }), 'CoreModule');
    CoreModule.injector = inject(Injector);
  }
}
