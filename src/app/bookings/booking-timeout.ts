/** In milliseconds. A user who has waited that long sees an error message, and can continue. */
export const bookingTimeout = 15_000;
