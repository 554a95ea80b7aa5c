/**
 * In milliseconds. If a request of the booking forms takes longer, the user sees an error message, and can continue.
 */
export const bookingTimeout = 15_000;
