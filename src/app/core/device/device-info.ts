/*
 * Reads the device's details through the wrapped plugin, anew at each call.
 */
import { Device, type DeviceInfo } from '@capacitor/device';
import { phonePlugin } from './played-phone';

export type { DeviceInfo };

const device = phonePlugin('Device', Device);

export const readDeviceInfo = (): Promise<DeviceInfo> => device.getInfo();
