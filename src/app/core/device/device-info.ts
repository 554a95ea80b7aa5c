import { Device, type DeviceInfo } from '@capacitor/device';
import { phonePlugin } from './played-phone';

export type { DeviceInfo };

const device = phonePlugin('Device', Device);
let info: Promise<DeviceInfo> | undefined;

/** Reads the device's model, system version and the like. Only the first call asks the phone. */
export const readDeviceInfo = (): Promise<DeviceInfo> => (info ??= device.getInfo());
