import type { PermissionState } from '@capacitor/core';
import { LocalNotifications } from '@capacitor/local-notifications';
import { phonePlugin } from './played-phone';
import { positionPermission } from './position';
import { pushPermission } from './push';

const localNotifications = phonePlugin('LocalNotifications', LocalNotifications);

const localPush = async () => (await localNotifications.checkPermissions()).display;
const pictures = async () => (await import('@capacitor/camera')).Camera.checkPermissions();

/** Asks the phone for the state of a permission. A played phone has the browser's, but for notifications. */
export const permissionStates = {
  location: positionPermission,
  push: pushPermission,
  'local-push': localPush,
  calendar: async () => (await import('./calendar')).calendarPermission(),
  camera: async () => (await pictures()).camera,
  photos: async () => (await pictures()).photos,
} satisfies Record<string, () => Promise<PermissionState | 'limited' | null>>;
