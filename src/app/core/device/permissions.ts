import type { PermissionState } from '@capacitor/core';
import { LocalNotifications } from '@capacitor/local-notifications';
import { PushNotifications } from '@capacitor/push-notifications';
import { isAndroid, isIos } from './platform';
import { phonePlugin } from './played-phone';
import { positionPermission } from './position';

const pushNotifications = phonePlugin('PushNotifications', PushNotifications);

const push = async () => (await pushNotifications.checkPermissions()).receive;
const localPush = async () => (await LocalNotifications.checkPermissions()).display;
const pictures = async () => (await import('@capacitor/camera')).Camera.checkPermissions();

/** Asks the phone for the state of a permission. A played phone has the browser's, but for push. */
export const permissionStates = {
  location: positionPermission,
  push: async () => (isIos ? push() : isAndroid ? localPush() : null),
  'local-push': localPush,
  camera: async () => (await pictures()).camera,
  photos: async () => (await pictures()).photos,
} satisfies Record<string, () => Promise<PermissionState | 'limited' | null>>;
