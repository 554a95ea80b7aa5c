/*
 * Runs the map's toggle against the real store and a faked geolocation service. Each case sets the
 * permission and the user's own setting, replays a list of toggle calls, then checks whether the
 * map is open and how often a position was requested.
 */
import { TestBed } from '@angular/core/testing';
import { StoreService } from 'app/core/store/store.service';
import { GeolocationService } from 'app/location/geolocation.service';
import { firstValueFrom } from 'rxjs';
import { MapService } from './map.service';

describe('MapService', () => {
  const getCurrentPosition = vi.fn();
  const isGeolocationPermission = vi.fn();

  beforeEach(() => vi.resetAllMocks());

  // An `undefined` call flips the state: two of them open and then close the map, and only the
  // opening one asks for a position, so `asked` stays 1.
  it.each([
    { does: 'opens and finds the user', permitted: true, calls: [undefined], isOpen: true, asked: 1 },
    { does: 'opens without a position if denied', permitted: false, calls: [undefined], isOpen: true, asked: 0 },
    {
      does: 'opens without a position if turned off',
      permitted: true,
      allowLocation: false,
      calls: [undefined],
      isOpen: true,
      asked: 0,
    },
    {
      does: 'closes without finding the user again',
      permitted: true,
      calls: [undefined, undefined],
      isOpen: false,
      asked: 1,
    },
    { does: 'stays closed', permitted: true, calls: [false], isOpen: false, asked: 0 },
  ])('$does', async ({ permitted, allowLocation = true, calls, isOpen, asked }) => {
    isGeolocationPermission.mockResolvedValue(permitted);
    TestBed.configureTestingModule({
      providers: [{ provide: GeolocationService, useValue: { getCurrentPosition, isGeolocationPermission } }],
    });
    TestBed.inject(StoreService).setObject('currentUser', { id: '17', allowLocation });
    const map = TestBed.inject(MapService);
    for (const open of calls) map.toggleMap(open);
    // `toggleMap` doesn't wait for the search for the user. A timeout runs after the pending
    // promises have settled, so the count below is final.
    await new Promise((resolve) => setTimeout(resolve));
    expect(await firstValueFrom(map.mapState$)).toBe(isOpen);
    expect(getCurrentPosition).toHaveBeenCalledTimes(asked);
  });
});
