import { defer, fromEvent, map } from 'rxjs';

const darkMode = '(prefers-color-scheme: dark)';

export const isDarkMode = () => matchMedia(darkMode).matches;

/** Tells when the device changes between its light and its dark appearance. */
export const darkModeChange$ = defer(() => fromEvent(matchMedia(darkMode), 'change')).pipe(map(isDarkMode));
