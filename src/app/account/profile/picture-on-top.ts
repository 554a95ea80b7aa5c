import { signal } from '@angular/core';

/** Whether the profile's picture lies behind the status bar, which the tabs then style for it. */
export const isPictureOnTop = signal(false);
