import { defer, fromEvent, map } from 'rxjs';

const darkMode = '(prefers-color-scheme: dark)';

export const isDarkMode = () => matchMedia(darkMode).matches;

/** Emits when the device switches between light and dark mode: true for dark. */
export const darkModeChange$ = defer(() => fromEvent(matchMedia(darkMode), 'change')).pipe(map(isDarkMode));
