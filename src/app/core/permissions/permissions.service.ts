import { Injectable, inject } from '@angular/core';
import type { PermissionState } from '@capacitor/core';
import type { permissionStates } from '../device/permissions';
import { positionPermission } from '../device/position';
import { translate } from '../language/texts';
import { FeedbackService } from '../utils/feedback.service';
import { PhoneService } from '../utils/phone.service';

export type PermissionKind = keyof typeof permissionStates;

/** The permissions that the app needs from the phone. */
@Injectable({ providedIn: 'root' })
export class PermissionsService {
  private readonly feedback = inject(FeedbackService);
  private readonly phone = inject(PhoneService);

  /** Returns the state of a permission, or null if it doesn't exist on this device. */
  async checkPermissions(kind: PermissionKind): Promise<PermissionState | 'limited' | null> {
    try {
      // The app's start needs the location permission, and shouldn't wait for the code that reads the other
      // permissions.
      if (kind === 'location') return await positionPermission();
      const { permissionStates } = await import('../device/permissions');
      return await permissionStates[kind]();
    } catch {
      return null;
    }
  }

  /**
   * Returns false if the user has refused the permission or the device doesn't have it, otherwise true. If the phone
   * won't ask the user again, also shows an alert that offers to open the phone's settings.
   */
  async checkPermissionsWithAlert(kind: PermissionKind): Promise<boolean> {
    const state = await this.checkPermissions(kind);
    if (state === 'denied') void this.openPermissionsAlert(kind);
    return state === 'granted' || state === 'prompt' || state === 'limited';
  }

  /**
   * Asks for access to the calendar, and returns whether it is granted. The phone asks the user only once: after a
   * refusal, an alert offers to open the phone's settings.
   */
  async askForCalendar(): Promise<boolean> {
    if ((await this.checkPermissions('calendar')) === 'denied') {
      void this.openPermissionsAlert('calendar');
      return false;
    }
    return (await import('../device/calendar')).calendar.askForAccess();
  }

  async openPermissionsAlert(kind: PermissionKind): Promise<boolean> {
    const text = (name: string) => translate(`PERMISSIONS.${name}`);
    const subject = kind === 'push' || kind === 'local-push' ? 'notifications' : kind;
    const buttons = [text('openSettings'), text('notNow')];
    const accepted = await this.feedback.presentYesNoAlert(
      text(`${subject}.title`),
      text(`${subject}.message`),
      buttons,
    );
    if (accepted) await this.phone.openZelkSettings();
    return true;
  }
}
