/** The last that fills the screen. Others leave the page in sight there. */
export function modalBehindStatusBar(): Element | undefined {
  const modals = [...document.querySelectorAll<HTMLIonModalElement & { presented: boolean }>('ion-modal')];
  const isFull = (modal: Element) => getComputedStyle(modal).getPropertyValue('--height') === '100%';
  return modals.findLast((modal) => modal.presented && isFull(modal));
}
