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

  /** Null where the permission means nothing on this device. */
  async checkPermissions(kind: PermissionKind): Promise<PermissionState | 'limited' | null> {
    try {
      // The start asks for the location, and doesn't wait for the code of the other permissions.
      if (kind === 'location') return await positionPermission();
      const { permissionStates } = await import('../device/permissions');
      return await permissionStates[kind]();
    } catch {
      return null;
    }
  }

  /** Tells whether the app may go on; a user who has refused is offered the phone's settings meanwhile. */
  async checkPermissionsWithAlert(kind: PermissionKind): Promise<boolean> {
    const state = await this.checkPermissions(kind);
    if (state === 'denied') void this.openPermissionsAlert(kind);
    return state === 'granted' || state === 'prompt' || state === 'limited';
  }

  /** The phone asks only once: whoever has refused it is offered the phone's settings. */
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
