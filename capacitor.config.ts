import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'com.app.zelk',
  appName: 'Zelk Trovane',
  webDir: 'dist',
  server: { androidScheme: 'http' },
  plugins: {
    // The app hides the splash screen once the first page is visible. It doesn't fade out: at the end of a fade,
    // Android would reset the style of the system bars, which may not suit a dark page.
    SplashScreen: { launchAutoHide: false, launchFadeOutDuration: 0 },
    // No "banner": while the app is open, it shows due reminders itself.
    LocalNotifications: { presentationOptions: ['badge', 'sound', 'list'] },
    // The same value as in the viewport tag of `src/index.html`. Without it, Android lays out the first page twice.
    SystemBars: { initialViewportFitValueHint: 'cover' },
  },
};

export default config;
