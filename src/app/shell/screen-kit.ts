import { type EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import { type IonicConfig, initialize } from '@ionic/core/components';

/** The kit's own provider would bring its modals and popovers into the first download. */
export function provideScreenKit(config: IonicConfig & { useSetInputAPI: true }): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    AngularDelegate,
    provideComponentInputBinding(),
    provideAppInitializer(() => {
      // Else the kit's styles hide its controls until a server has drawn them.
      document.documentElement.classList.add('ion-ce');
      initialize(config);
    }),
  ]);
}
