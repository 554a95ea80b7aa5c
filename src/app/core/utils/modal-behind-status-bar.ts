type Modal = HTMLIonModalElement & { presented: boolean };

/** The topmost last. */
export const openModals = () => [...document.querySelectorAll<Modal>('ion-modal')].filter(({ presented }) => presented);

/** iPhones push the page back for a card, so that black lies behind the status bar. */
export const isCard = ({ presentingElement }: HTMLIonModalElement) => !!presentingElement && innerWidth < 768;

/** The topmost modal that decides what lies behind the status bar. Others leave the page in sight there. */
export function modalBehindStatusBar(): HTMLIonModalElement | undefined {
  const isFull = (modal: Element) => getComputedStyle(modal).getPropertyValue('--height') === '100%';
  return openModals().findLast((modal) => isFull(modal) || isCard(modal));
}
