import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'com.app.zelk',
  appName: 'Zelk Trovane',
  webDir: 'dist',
  server: { androidScheme: 'http' },
  plugins: {
    // The app hides the splash screen once the first page is visible. If that fails, the plugin hides it after 8 s.
    // There is no fade: at its end, Android would reset the style of the system bars, which may not suit a dark page.
    SplashScreen: { launchShowDuration: 8000, launchFadeOutDuration: 0 },
    // No "banner": while the app is open, it shows due reminders itself.
    LocalNotifications: { presentationOptions: ['badge', 'sound', 'list'] },
    // The same value as in the viewport tag of `src/index.html`. Without it, Android lays out the first page twice.
    SystemBars: { initialViewportFitValueHint: 'cover' },
  },
};

export default config;
