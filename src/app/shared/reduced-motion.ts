/** Whether the user has chosen reduced motion on the device. Nothing should move automatically then. */
export const isMotionReduced = () => matchMedia('(prefers-reduced-motion: reduce)').matches;
