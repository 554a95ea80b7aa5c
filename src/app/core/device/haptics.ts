/*
 * Lets the app vibrate the device; callers must handle null.
 */
import { Capacitor } from '@capacitor/core';
import { Haptics } from '@capacitor/haptics';
import { isNative, playedDevice } from './platform';
import { phonePlugin } from './played-phone';

export { ImpactStyle, NotificationType } from '@capacitor/haptics';

/**
 * A played device counts as having haptics; a real phone needs the plugin in its build.
 */
const available = playedDevice !== null || (isNative && Capacitor.isPluginAvailable('Haptics'));

/** Null where the device has no haptics. */
export const haptics = available ? phonePlugin('Haptics', Haptics) : null;
