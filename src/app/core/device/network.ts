import { type ConnectionStatus as PluginStatus, Network } from '@capacitor/network';

export interface ConnectionStatus extends PluginStatus {
  /** Whether Google's servers can be reached, as far as Android knows. On other devices, the same as `connected`. */
  reachesGoogle: boolean;
}

/**
 * On Android, the plugin reports `connected` only if Android has reached a test address of Google. Some VPNs, filters
 * and guest networks block that address, but not the backend: count every network as a connection.
 */
export const withEveryNetwork = (status: PluginStatus): ConnectionStatus => ({
  ...status,
  connected: status.connected || status.connectionType !== 'none',
  reachesGoogle: status.connected,
});

export const network = {
  status: (): Promise<ConnectionStatus> => Network.getStatus().then(withEveryNetwork),
  onChange: (listener: (status: ConnectionStatus) => void) =>
    Network.addListener('networkStatusChange', (status) => listener(withEveryNetwork(status))),
};
