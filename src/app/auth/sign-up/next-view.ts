/** The state of the sign-in sheet. */
export interface Shown {
  /**
   * The number of the visible view: 0 the ways to sign in, 1 signing up by e-mail, 2 the login, 4 the code that
   * confirms an address, 5 a new password, 6 the phone number. There is no view 3.
   */
  view: number;
  /** The group of buttons that view 0 shows. It also determines which form the "Back" button of a later view opens. */
  buttonsView: 'MAIN' | 'SIGN_UP' | 'LOGIN';
}

/** The result of the sheet once it has closed. */
export interface Closed {
  answer?: boolean;
}

export type SheetEvent =
  | 'SIGN_UP'
  | 'LOGIN'
  | 'EMAIL'
  | 'PHONE'
  | 'BACK'
  | 'UNCONFIRMED'
  | 'RESET_CODE_SENT'
  | 'PASSWORD_SET'
  | 'SIGNED_IN'
  | 'FAILED';

/** Returns the sheet's next state after a tap or the outcome of a request, or the sheet's result if it closes. */
export function nextView(shown: Shown, event: SheetEvent): Shown | Closed {
  switch (event) {
    case 'SIGN_UP':
    case 'LOGIN':
      return shown.view === 0 ? { view: 0, buttonsView: event } : formOf(event);
    case 'EMAIL':
      return formOf(shown.buttonsView);
    case 'PHONE':
      return { ...shown, view: 6 };
    case 'UNCONFIRMED':
      return { ...shown, view: 4 };
    case 'RESET_CODE_SENT':
      return { ...shown, view: 5 };
    case 'PASSWORD_SET':
      return formOf('LOGIN');
    case 'SIGNED_IN':
      return { answer: true };
    case 'FAILED':
      return { answer: false };
    case 'BACK':
      if (shown.view === 6) return { ...shown, view: 0 };
      if (shown.view !== 0) return formOf(shown.buttonsView);
      return shown.buttonsView === 'LOGIN' ? { view: 0, buttonsView: 'MAIN' } : {};
  }
}

const formOf = (buttonsView: Shown['buttonsView']): Shown => ({ view: buttonsView === 'LOGIN' ? 2 : 1, buttonsView });
