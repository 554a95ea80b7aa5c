/*
 * Checks that `PushService` keeps the mark of a token left by the last user while Google is out of
 * reach, and removes it once a network status reports Google as reachable.
 */
import { TestBed } from '@angular/core/testing';
import type { ConnectionStatus } from 'app/core/device/network';
import { preferences } from 'app/core/device/preferences';
import { hasTokenOfLastUser } from 'app/core/device/push';
import { LoggerService } from 'app/core/logging/logger.service';
import { NetworkService } from 'app/core/network/network.service';
import { Subject } from 'rxjs';
import { PushService } from './push.service';

describe('PushService', () => {
  it('deletes the push token of the last user only once Google can be reached', async () => {
    const status$ = new Subject<ConnectionStatus>();
    TestBed.configureTestingModule({
      providers: [
        { provide: NetworkService, useValue: { status$ } },
        { provide: LoggerService, useValue: { log: () => undefined, error: () => undefined } },
      ],
    });
    await preferences.set(hasTokenOfLastUser, 'true');
    TestBed.inject(PushService).listen();
    // `listen` reads the preferences before it subscribes to the status. A Subject doesn't repeat
    // old values, so a status sent earlier would be lost.
    await vi.waitFor(() => expect(status$.observed).toBe(true));

    status$.next({ connected: true, connectionType: 'wifi', reachesGoogle: false });
    // Leaves time for a wrong deletion to happen; without the pause, the next check would pass too
    // early.
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect(await preferences.get(hasTokenOfLastUser)).toBe('true');

    status$.next({ connected: true, connectionType: 'wifi', reachesGoogle: true });
    await vi.waitFor(async () => expect(await preferences.get(hasTokenOfLastUser)).toBeNull());
  });
});
