import { Injectable, computed, inject, signal } from '@angular/core';
import { waitFor } from 'app/api/retries';
import { UserService } from 'app/auth/user.service';
import { isNative } from 'app/core/device/platform';
import { preferences } from 'app/core/device/preferences';
import { inCallOrder } from 'app/core/in-call-order';
import { LoggerService } from 'app/core/logging/logger.service';
import { type PermissionKind, PermissionsService } from 'app/core/permissions/permissions.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { CalendarService, askedForCalendar } from 'app/core/utils/calendar.service';
import { GeolocationService } from 'app/location/geolocation.service';
import { PushService } from 'app/notifications/push/push.service';
import { SettingsService } from './settings.service';
import { type AppSwitch, type PhoneAllows, type Switch, isEmailSwitch, overruledFlags, standingOf } from './switches';

/**
 * In milliseconds. A switch shows the user's choice at least this long. If it turned back at once, the tap would seem
 * to have had no effect.
 */
const shortestMove = 300;

/**
 * The switches of the settings page. Their positions depend on the phone's permissions and the user's record. While a
 * switch is being saved, it shows the user's choice.
 */
@Injectable()
export class SwitchesService {
  private readonly store = inject(StoreService);
  private readonly settings = inject(SettingsService);
  private readonly users = inject(UserService);
  private readonly permissions = inject(PermissionsService);
  private readonly geolocation = inject(GeolocationService);
  private readonly push = inject(PushService);
  private readonly calendar = inject(CalendarService);
  private readonly logger = inject(LoggerService);

  private readonly user = slot(this.store.object$('currentUser'));
  private readonly phone = signal<PhoneAllows>({ location: null, notifications: null, calendar: false });
  private readonly standing = computed(() => standingOf(this.user(), this.phone()));

  private readonly isChecking = signal(false);
  private readonly updating = signal<Partial<Record<Switch, boolean>>>({});

  readonly enabled = computed(() => ({ ...this.standing(), ...this.updating() }));

  /**
   * Runs one operation at a time. Otherwise, the check of all permissions, which starts when the user returns from a
   * permission dialog, would run before the switch is saved.
   */
  private readonly inTurn = inCallOrder();

  isUpdating(name: Switch): boolean {
    return !this.user() || this.isChecking() || name in this.updating();
  }

  /** Checks which permissions the phone grants now. */
  checkUserPermissions(): Promise<void> {
    return this.inTurn(async () => {
      this.isChecking.set(true);
      this.phone.set(await this.askPhone());
      this.isChecking.set(false);

      const overruled = overruledFlags(this.user(), this.phone());
      if (Object.keys(overruled).length) await this.settings.updateUserInDb(overruled);
      const isJustAllowed = this.standing().allowNotifications && !this.push.isCurrentTokenActive;
      if (isJustAllowed) void this.push.initialisePushNotifications();
      // The user may have changed the settings on another device.
      await this.users.readChanges();
    });
  }

  /** Saves a switch. Meanwhile, the switch shows the user's choice, and afterwards the saved state. */
  async move(name: Switch, value: boolean): Promise<void> {
    this.updating.update((others) => ({ ...others, [name]: value }));
    const save = () =>
      isEmailSwitch(name) ? this.settings.setEmailsetting(name, value) : this.setSetting(name, value);
    const saving = this.inTurn(save).catch((error: unknown) => {
      this.log(error);
      this.settings.showNotSaved();
    });
    await Promise.all([saving, waitFor(shortestMove)]);
    this.updating.update(({ [name]: _saved, ...others }) => others);
  }

  private async setSetting(name: AppSwitch, value: boolean): Promise<void> {
    const isAllowed = await this.checks[name](value);
    // If the phone refuses the permission, save null instead of true. The switch then follows the phone's permission,
    // which the user may still grant in the phone's settings.
    const isSaved = await this.saveUpdates(name, value && !isAllowed ? null : value);
    if (name === 'allowNotifications') await this.users.checkPushToken();
    if (name === 'allowCalendar' && isSaved) {
      this.store.setKey('zelk-calendar', value, true);
      // The user has made a choice here, so don't ask for access to the calendar when they next join an event.
      await preferences.set(askedForCalendar, 'true');
    }
    this.phone.set(await this.askPhone());
  }

  /** Each function asks the user for the permission if necessary, and resolves to whether the phone grants it. */
  private readonly checks: Record<AppSwitch, (value: boolean) => Promise<boolean>> = {
    allowNotifications: (value) => this.onNotificationsCheck(value),
    allowLocation: (value) => this.onLocationCheck(value),
    allowCalendar: (value) => this.onCalendarCheck(value),
  };

  private async onNotificationsCheck(value: boolean): Promise<boolean> {
    if (!isNative || !value) return value;
    const isAllowed = !!(await this.push.initialisePushNotifications());
    if (isAllowed) await this.push.registered();
    return isAllowed;
  }

  private async onLocationCheck(value: boolean): Promise<boolean> {
    if (!isNative || !value) return value;
    const state = await this.permissions.checkPermissions('location');
    if (state === 'denied') void this.permissions.openPermissionsAlert('location');
    else if (state !== 'granted') await this.geolocation.getCurrentPosition(false, true);
    return this.geolocation.isGeolocationPermission();
  }

  private async onCalendarCheck(value: boolean): Promise<boolean> {
    return value && this.permissions.askForCalendar();
  }

  private async saveUpdates(name: AppSwitch, value: boolean | null): Promise<boolean> {
    const isUnchanged = (this.user()?.[name] ?? null) === value;
    return isUnchanged || !!(await this.settings.updateUser(name, value));
  }

  /**
   * The permissions that the phone grants. In a browser, location and pushes count as granted, so that the switches
   * depend only on the user's record.
   */
  private async askPhone(): Promise<PhoneAllows> {
    const stateOf = async (kind: PermissionKind) => (isNative ? this.permissions.checkPermissions(kind) : 'granted');
    const [location, push, calendar] = await Promise.all([
      stateOf('location'),
      stateOf('push'),
      this.calendar.isAllowed(),
    ]);
    return {
      location: location && location === 'granted',
      notifications: push && push === 'granted',
      calendar,
    };
  }

  private log(error: unknown): void {
    this.logger.error(error, 'Settings-List component: setSetting()');
  }
}
