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

/** In milliseconds. If a switch turned back sooner, it would look as if the tap had failed. */
const shortestMove = 300;

/**
 * The switches of the settings. They show the phone's permissions and the user's record. A switch that is being saved
 * shows the user's choice.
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
   * Runs one operation at a time. The phone's permission dialog puts the app into the background, and the check on
   * return has to wait for the switch that has opened the dialog.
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

  /** Saves a switch. It shows the user's choice meanwhile, and then its real state. */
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
    // If the phone refuses, the flag is cleared and follows the phone: the user may still grant the permission there.
    const isSaved = await this.saveUpdates(name, value && !isAllowed ? null : value);
    if (name === 'allowNotifications') await this.users.checkPushToken();
    if (name === 'allowCalendar' && isSaved) {
      this.store.setKey('zelk-calendar', value, true);
      // The user has made a choice here, so the next event that they join doesn't ask again.
      await preferences.set(askedForCalendar, 'true');
    }
    this.phone.set(await this.askPhone());
  }

  /** Each check asks the user if necessary, and resolves to whether the phone grants the permission. */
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
   * The permissions that the phone grants. A browser counts as granting location and pushes, so that only the record
   * decides.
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
