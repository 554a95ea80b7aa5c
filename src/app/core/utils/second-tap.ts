/** Between the two taps of a double tap, in ms and px. */
const [longestPause, farthest] = [300, 30];

/**
 * An alert lets taps through as soon as it closes: the second tap of a double tap on its button would open whatever
 * lies beneath.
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
