/*
 * Checks that creating `CoreModule` fills its static `injector`, and that an injector below the
 * one that already holds the module can't create it a second time.
 */
import { Injector, createEnvironmentInjector, importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CoreModule } from './core.module';

describe('CoreModule', () => {
  it('throws when it is loaded a second time', () => {
    TestBed.configureTestingModule({ imports: [CoreModule] });
    const root = TestBed.inject(Injector);
    expect(CoreModule.injector).toBeTruthy();
    expect(() => createEnvironmentInjector([importProvidersFrom(CoreModule)], root as never)).toThrow(
      'CoreModule has already been loaded. Import this module in the AppModule only.',
    );
  });
});
