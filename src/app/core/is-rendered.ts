/**
 * Whether the element is rendered; false inside a hidden page. `checkVisibility` would do, but iOS has it only since
 * 17.4.
 */
export const isRendered = (element: Element) => element.getClientRects().length > 0;
