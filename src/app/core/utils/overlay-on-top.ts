/** Closes the modal, the choice or the question that holds the user's attention, if it may go. Tells whether there is one. */
export function closeOverlayOnTop(): boolean {
  const overlays = document.querySelectorAll<Overlay>('ion-modal, ion-action-sheet, ion-alert, ion-loading');
  const onTop = [...overlays].findLast(({ presented }) => presented);
  if (onTop?.backdropDismiss) void onTop.dismiss(undefined, 'backdrop');
  else if (onTop && canBeRefused(onTop)) void onTop.dismiss(undefined, 'cancel');
  return !!onTop;
}

/** The way back is a no, but not where it would throw away what the user has typed. */
function canBeRefused(overlay: Overlay): boolean {
  return !!overlay.querySelector('.alert-button-role-cancel') && !overlay.querySelector('input, textarea');
}

type Overlay = (HTMLIonModalElement | HTMLIonActionSheetElement | HTMLIonAlertElement | HTMLIonLoadingElement) & {
  /** False once it is closing. */
  presented: boolean;
};
