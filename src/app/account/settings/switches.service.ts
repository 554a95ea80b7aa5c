import { Injectable, computed, inject, signal } from '@angular/core';
import { pause } from 'app/api/look-again';
import { UserService } from 'app/auth/user.service';
import { isNative } from 'app/core/device/platform';
import { inCallOrder } from 'app/core/in-call-order';
import { LoggerService } from 'app/core/logging/logger.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { GeolocationService } from 'app/location/geolocation.service';
import { PushService } from 'app/notifications/push/push.service';
import { firstValueFrom } from 'rxjs';
import { SettingsService } from './settings.service';
import {
  type AppSwitch,
  type EmailSwitch,
  type PhoneAllows,
  type Switch,
  allEmails,
  overruledFlags,
  standingOf,
} from './switches';

/** A switch that turns back at once would look as if it had not been touched. */
const shortestMove = 0.3;

/** The switches of the settings: they show what the phone and the user's record say. */
@Injectable()
export class SwitchesService {
  private readonly store = inject(StoreService);
  private readonly settings = inject(SettingsService);
  private readonly users = inject(UserService);
  private readonly permissions = inject(PermissionsService);
  private readonly geolocation = inject(GeolocationService);
  private readonly push = inject(PushService);
  private readonly logger = inject(LoggerService);

  /** The phone's own questions bring the app back to the foreground, where it looks at the permissions anew. */
  private readonly inTurn = inCallOrder();

  private readonly user = slot(this.store.object$('currentUser'));
  private readonly calendarAllowed = slot(this.store.key$('zelk-calendar'));
  private readonly phone = signal<PhoneAllows>({ location: null, notifications: null });
  private readonly standing = computed(() => standingOf(this.user(), this.phone(), !!this.calendarAllowed()));

  private readonly isChecking = signal(false);
  /** Those that are being saved, and where the user has put them. */
  private readonly updating = signal<Partial<Record<Switch, boolean>>>({});

  readonly enabled = computed(() => ({ ...this.standing(), ...this.updating() }));

  isUpdating(name: Switch): boolean {
    return !this.user() || this.isChecking() || name in this.updating();
  }

  /** Looks at what the phone allows now. */
  checkUserPermissions(): Promise<void> {
    return this.inTurn(async () => {
      this.isChecking.set(true);
      const calendarAllowed = await firstValueFrom(this.store.getDataFromLocalDb('key-zelk-calendar', 'key'));
      this.store.setKey('zelk-calendar', !!calendarAllowed);
      this.phone.set(await this.askPhone());
      this.keepLocation();
      this.isChecking.set(false);
      // Just allowed in the phone's settings.
      if (this.standing().allowNotifications && !this.push.isCurrentTokenActive) {
        void this.push.initialisePushNotifications();
      }

      const user = this.user();
      if (!user) return;
      const overruled = overruledFlags(user, this.phone());
      if (Object.keys(overruled).length) await this.settings.updateUserInDb(overruled);
      // Those of the e-mails are saved all together: an old one would undo what another phone has set.
      await this.users.readChanges(user);
    });
  }

  setSetting(name: AppSwitch, value: boolean): Promise<void> {
    return this.move(name, value, async () => {
      const isAllowed = await this.settle[name](value);
      this.phone.set(await this.askPhone());
      // What the phone refuses is left to the phone: its user may think again in its settings.
      const isSaved = await this.saveUpdates(name, value && !isAllowed ? null : value);
      if (name === 'allowNotifications' && !isSaved) await this.onNotificationsCheck(!value);
      if (name === 'allowCalendar' && isSaved) this.store.setKey('zelk-calendar', isAllowed, true);
      if (name === 'allowLocation') this.keepLocation();
    });
  }

  setEmailsetting(name: EmailSwitch, value: boolean): Promise<void> {
    return this.move(name, value, async () => {
      const emailSettings = this.user()?.emailSettings ?? allEmails;
      await this.settings.updateUser('emailSettings', { ...emailSettings, [name]: value });
    });
  }

  /** What comes of a tap, once the phone has been asked. */
  private readonly settle: Record<AppSwitch, (value: boolean) => Promise<boolean>> = {
    allowNotifications: (value) => this.onNotificationsCheck(value),
    allowLocation: (value) => this.onLocationCheck(value),
    allowCalendar: (value) => this.onCalendarCheck(value),
  };

  private async onNotificationsCheck(value: boolean): Promise<boolean> {
    if (!isNative) return value;
    const { token, endpointArn } = this.push.currentPushToken ?? {};
    const isSwitched = !token || (await this.push.toggleNotifications(token, endpointArn!, value));
    if (!isSwitched) throw new Error('This phone gets its notifications as before');
    return value && !!(await this.push.initialisePushNotifications());
  }

  /** A tap may ask for what the app no longer asks for by itself. */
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
    const isSaved = (this.user()?.[name] ?? null) === value;
    return isSaved || !!(await this.settings.updateUser(name, value));
  }

  private async move(name: Switch, value: boolean, save: () => Promise<void>): Promise<void> {
    this.updating.update((others) => ({ ...others, [name]: value }));
    const saving = this.inTurn(save).catch((error: unknown) => {
      this.logger.error(error, 'Settings-List component: setSetting()');
      this.settings.tellNotSaved();
    });
    await Promise.all([saving, pause(shortestMove)]);
    this.updating.update(({ [name]: _saved, ...others }) => others);
  }

  private async askPhone(): Promise<PhoneAllows> {
    if (!isNative) return { location: true, notifications: true };
    const [location, notifications] = await Promise.all([
      this.permissions.checkPermissions('location'),
      this.permissions.checkPermissions('push'),
    ]);
    return {
      location: location && location === 'granted',
      notifications: notifications && notifications === 'granted',
    };
  }

  private keepLocation(): void {
    this.store.setKey('zelk-location', this.standing().allowLocation, true);
  }
}
