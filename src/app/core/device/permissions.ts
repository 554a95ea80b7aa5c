/*
 * Gathers the permission checks of several plugins in one table. The entries are functions, so
 * loading the table checks nothing yet.
 */
import type { PermissionState } from '@capacitor/core';
import { LocalNotifications } from '@capacitor/local-notifications';
import { phonePlugin } from './played-phone';
import { positionPermission } from './position';
import { pushPermission } from './push';

const localNotifications = phonePlugin('LocalNotifications', LocalNotifications);

const localPush = async () => (await localNotifications.checkPermissions()).display;

/** Reads the state of each permission. A simulated phone uses the browser's permissions for location and camera. */
export const permissionStates = {
  location: positionPermission,
  push: pushPermission,
  'local-push': localPush,
  // The import runs only when this entry is called, so the table itself doesn't load the calendar
  // code.
  calendar: async () => (await import('./calendar')).calendarPermission(),
  // Bypasses `phonePlugin`, whose prepared answer has only `photos` and would leave `camera`
  // undefined.
  camera: async () => (await (await import('@capacitor/camera')).Camera.checkPermissions()).camera,
  photos: async () => (await import('./photo-library')).photosPermission(),
} satisfies Record<string, () => Promise<PermissionState | 'limited' | null>>;
