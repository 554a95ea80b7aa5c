import type { Type } from '@angular/core';
import { CoreModule } from 'app/core/core.module';
import { EventBusService } from 'app/core/event-bus.service';

/**
 * Counts each visit to a page or modal: `@TrackViewEnter('EventPage')` above its `@Component`. The name is a
 * parameter, since production builds shorten class names.
 */
export function TrackViewEnter(name: string) {
  return ({ prototype }: Type<unknown>): void => {
    const ownHandler: ((...details: unknown[]) => void) | undefined = prototype.ionViewDidEnter;
    prototype.ionViewDidEnter = function (...details: unknown[]): void {
      CoreModule.injector.get(EventBusService).publish('view:enter', name);
      ownHandler?.apply(this, details);
    };
  };
}
