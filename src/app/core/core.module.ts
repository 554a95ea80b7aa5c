import { Injector, NgModule, inject } from '@angular/core';
import { LoadOnceModuleBase } from './load-once-module-base';

@NgModule()
export class CoreModule extends LoadOnceModuleBase {
  /** The injector for code that can't use `inject`, such as decorators. */
  static injector: Injector;

  constructor() {
    super(inject(CoreModule, { optional: true, skipSelf: true }), 'CoreModule');
    CoreModule.injector = inject(Injector);
  }
}
