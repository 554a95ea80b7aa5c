/** False within a page that isn't on view. iPhones have `checkVisibility` only since iOS 17.4. */
export const isRendered = (element: Element) => element.getClientRects().length > 0;
