import { Network, type ConnectionStatus } from '@capacitor/network';

export type { ConnectionStatus };

export const network = {
  status: (): Promise<ConnectionStatus> => Network.getStatus(),
};
