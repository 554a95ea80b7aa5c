import { type ConnectionStatus, Network } from '@capacitor/network';

export type { ConnectionStatus };

export const network = {
  status: (): Promise<ConnectionStatus> => Network.getStatus(),
  onChange: (listener: (status: ConnectionStatus) => void) => Network.addListener('networkStatusChange', listener),
};
