/** The limits for the two taps of a double tap: the pause in ms, and the distance in px. */
const [longestPause, farthest] = [300, 30];

/**
 * Blocks the second tap of a double tap on an alert's button. An alert lets taps through as soon as it closes, so the
 * second tap would open something below it.
 */
export function stopSecondTaps(): void {
  let first: MouseEvent | undefined;
  const stopSecondTap = (event: MouseEvent) => {
    const isOnAlert = !!(event.target as Element).closest('ion-alert');
    const isSecond =
      first &&
      event.timeStamp - first.timeStamp < longestPause &&
      Math.hypot(event.x - first.x, event.y - first.y) < farthest;
    first = isOnAlert ? event : undefined;
    if (isOnAlert || !isSecond) return;
    event.preventDefault();
    event.stopPropagation();
  };
  document.addEventListener('click', stopSecondTap, { capture: true });
}
