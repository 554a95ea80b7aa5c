type Modal = HTMLIonModalElement & { presented: boolean };

/** Returns the open modals, the top one last. */
export const openModals = () => [...document.querySelectorAll<Modal>('ion-modal')].filter(({ presented }) => presented);

/**
 * Whether the modal is shown as a card. On an iPhone, the page behind a card shrinks, and the area behind the status
 * bar becomes black.
 */
export const isCard = ({ presentingElement }: HTMLIonModalElement) => !!presentingElement && innerWidth < 768;

/**
 * Returns the modal that decides the style of the status bar: the top modal that fills the screen or is shown as a
 * card. Undefined if the page itself is visible behind the status bar.
 */
export function modalBehindStatusBar(): HTMLIonModalElement | undefined {
  const isFull = (modal: Element) => getComputedStyle(modal).getPropertyValue('--height') === '100%';
  return openModals().findLast((modal) => isFull(modal) || isCard(modal));
}
