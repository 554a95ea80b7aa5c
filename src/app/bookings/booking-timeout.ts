/** In milliseconds. Whoever stands before a spinner for so long is told that it didn't work, and can go on. */
export const bookingTimeout = 15_000;
