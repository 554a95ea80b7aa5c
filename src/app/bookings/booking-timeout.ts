/** In milliseconds. If a request about a booking takes longer, the user sees an error message, and can continue. */
export const bookingTimeout = 15_000;
