/** The first card's name is in sight above the floating buttons, on a small phone and on one that lies, too. */
export function cardHeight(screenWidth: number, screenHeight: number): number {
  if (screenWidth > screenHeight && screenHeight <= 480) return 176;
  return screenWidth < 360 ? 350 : 450;
}
