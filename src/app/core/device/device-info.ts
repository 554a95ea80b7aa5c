import { Device, type DeviceInfo } from '@capacitor/device';

export type { DeviceInfo };

export const readDeviceInfo = (): Promise<DeviceInfo> => Device.getInfo();
