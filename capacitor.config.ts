import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'com.app.zelk',
  appName: 'Zelk Trovane',
  webDir: 'dist',
  server: { androidScheme: 'http' },
};

export default config;
