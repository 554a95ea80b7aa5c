/** Whether the user has asked the device for less movement: then nothing starts to move by itself. */
export const isMotionReduced = () => matchMedia('(prefers-reduced-motion: reduce)').matches;
