/*
 * Passes each request on to the shared `haptics` object. Where that object is missing, the
 * optional call is skipped and the method still resolves, so callers need no check of their own.
 */
import { Injectable } from '@angular/core';
import { ImpactStyle, type NotificationType, haptics } from './device/haptics';

/** Haptic feedback; does nothing where the device has none. */
@Injectable({ providedIn: 'root' })
export class TapticService {
  async selection(): Promise<void> {
    await haptics?.impact({ style: ImpactStyle.Light });
  }

  async notification(type: NotificationType): Promise<void> {
    await haptics?.notification({ type });
  }

  async selectionStart(): Promise<void> {
    await haptics?.selectionStart();
  }

  async selectionChanged(): Promise<void> {
    await haptics?.selectionChanged();
  }

  async selectionEnd(): Promise<void> {
    await haptics?.selectionEnd();
  }
}
