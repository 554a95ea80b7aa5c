/*
 * Checks how PermissionsService turns the state of a permission into a yes or no, and when it
 * offers the phone's settings. The alert and the settings are fakes. Most tests also replace
 * `checkPermissions` on the service itself, so that they can set the state; the last one runs the
 * real method.
 */
import { TestBed } from '@angular/core/testing';
import { FeedbackService } from '../utils/feedback.service';
import { PhoneService } from '../utils/phone.service';
import { PermissionsService } from './permissions.service';

describe('PermissionsService', () => {
  const alert = vi.fn();
  const openZelkSettings = vi.fn();
  let permissions: PermissionsService;

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: FeedbackService, useValue: { presentYesNoAlert: alert } },
        { provide: PhoneService, useValue: { openZelkSettings } },
      ],
    });
    permissions = TestBed.inject(PermissionsService);
  });

  // Only `denied` brings the alert. `prompt` counts as allowed because the phone can still ask the
  // user, while null, a permission the device doesn't have, is not allowed but leaves nothing to
  // change in the settings.
  it.each([
    { state: 'granted', allowed: true, alerts: 0 },
    { state: 'prompt', allowed: true, alerts: 0 },
    { state: 'limited', allowed: true, alerts: 0 },
    { state: 'prompt-with-rationale', allowed: false, alerts: 0 },
    { state: null, allowed: false, alerts: 0 },
    { state: 'denied', allowed: false, alerts: 1 },
  ] as const)(
    'checkPermissionsWithAlert returns $allowed for $state, without waiting for the alert',
    async ({ state, allowed, alerts }) => {
      vi.spyOn(permissions, 'checkPermissions').mockResolvedValue(state);
      // This alert is never answered, so the test would time out if the method waited for it.
      alert.mockReturnValue(new Promise(() => undefined));
      expect(await permissions.checkPermissionsWithAlert('camera')).toBe(allowed);
      expect(alert).toHaveBeenCalledTimes(alerts);
    },
  );

  it('opens the phone’s settings only if the user agrees', async () => {
    alert.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
    // The result is true whatever the user answers; only the call of `openZelkSettings` tells the
    // two answers apart.
    expect(await permissions.openPermissionsAlert('push')).toBe(true);
    expect(openZelkSettings).not.toHaveBeenCalled();
    expect(await permissions.openPermissionsAlert('push')).toBe(true);
    expect(openZelkSettings).toHaveBeenCalledOnce();
  });

  // Unlike above, null doesn't stop the request: anything but `denied` goes on to the calendar's
  // own `askForAccess`, which grants access where the tests run.
  it.each([
    { state: 'prompt', allowed: true, alerts: 0 },
    { state: null, allowed: true, alerts: 0 },
    { state: 'denied', allowed: false, alerts: 1 },
  ] as const)('askForCalendar returns $allowed if the permission is $state', async ({ state, allowed, alerts }) => {
    vi.spyOn(permissions, 'checkPermissions').mockResolvedValue(state);
    expect(await permissions.askForCalendar()).toBe(allowed);
    expect(alert).toHaveBeenCalledTimes(alerts);
  });

  it('returns null for a permission that the device can’t tell', async () => {
    expect(await permissions.checkPermissions('push')).toBeNull();
    expect(await permissions.checkPermissions('camera')).toBeNull();
  });
});
