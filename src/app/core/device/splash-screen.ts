/*
 * Hides the phone's splash screen through the object that `phonePlugin` returns.
 */
import { SplashScreen } from '@capacitor/splash-screen';
import { phonePlugin } from './played-phone';

const splashScreen = phonePlugin('SplashScreen', SplashScreen);

export const hideSplashScreen = () => splashScreen.hide();
