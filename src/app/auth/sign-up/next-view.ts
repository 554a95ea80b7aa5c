/** What the sheet shows. */
export interface Shown {
  /** 0 the ways to sign in, 1 signing up by e-mail, 2 the login, 4 the code that confirms an account, 5 a new password. */
  view: number;
  buttonsView: 'MAIN' | 'SIGN_UP' | 'LOGIN';
  /** Whether the sign-up waits for its code. */
  codeEntry: boolean;
}

/** The sheet closes with this answer. */
export interface Closed {
  answer?: boolean;
}

export type SheetEvent =
  | 'SIGN_UP'
  | 'LOGIN'
  | 'EMAIL'
  | 'BACK'
  | 'CREATED'
  | 'UNCONFIRMED'
  | 'RESET_CODE_SENT'
  | 'PASSWORD_SET'
  | 'SIGNED_IN'
  | 'FAILED';

/** What follows in the sheet when something has been chosen or has happened. */
export function nextView(shown: Shown, event: SheetEvent): Shown | Closed {
  switch (event) {
    case 'SIGN_UP':
    case 'LOGIN':
      return { ...shown, buttonsView: event };
    case 'EMAIL':
      return { ...shown, view: shown.buttonsView === 'LOGIN' ? 2 : 1 };
    case 'CREATED':
      return { ...shown, codeEntry: true };
    case 'UNCONFIRMED':
      return { ...shown, view: 4 };
    case 'RESET_CODE_SENT':
      return { ...shown, view: 5 };
    case 'PASSWORD_SET':
      return { ...shown, view: 2 };
    case 'SIGNED_IN':
      return { answer: true };
    case 'FAILED':
      return { answer: false };
    case 'BACK':
      if (shown.view === 1) return { ...shown, view: 0 };
      if (shown.view === 0 && shown.buttonsView === 'LOGIN') return { ...shown, buttonsView: 'MAIN' };
      return {};
  }
}
