/** In milliseconds. A user who has waited that long sees a message that the request failed, and can continue. */
export const bookingTimeout = 15_000;
