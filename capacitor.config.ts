import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'com.app.zelk',
  appName: 'Zelk Trovane',
  webDir: 'dist',
  server: { androidScheme: 'http' },
  plugins: {
    // The app hides it as soon as there is something to see.
    // With a fade of its own, Android would at its end give the bars a style that doesn't suit a dark page.
    SplashScreen: { launchAutoHide: false, launchFadeOutDuration: 0 },
    // The app itself shows a reminder that is due while it is open.
    LocalNotifications: { presentationOptions: ['badge', 'sound', 'list'] },
    // As the start page says. Else Android lays the first page out twice.
    SystemBars: { initialViewportFitValueHint: 'cover' },
  },
};

export default config;
