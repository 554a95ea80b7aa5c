/*
 * Tests `nextView`, which turns the sheet's current state and an event into the next state, or
 * into an `answer` that closes the sheet. The rows list just what differs from `start`, and the
 * tests merge the rest in.
 */
import { type SheetEvent, type Shown, nextView } from './next-view';

/**
 * The views used below are 0 for the entry buttons, 1 for sign-up, 2 for login, 4 for the
 * confirmation code, 5 for the new password and 6 for the phone number.
 */
const start: Shown = { view: 0, buttonsView: 'MAIN' };
const signingUp: Partial<Shown> = { buttonsView: 'SIGN_UP' };
const loggingIn: Partial<Shown> = { buttonsView: 'LOGIN' };

describe('nextView', () => {
  // `buttonsView` is kept while a form is open, because "BACK" depends on it: from view 4 it leads
  // to view 2 after "LOGIN", but to view 1 with "MAIN". The current view matters too: the event
  // "LOGIN" changes the buttons in view 0 but opens the login form from view 1.
  it.each<[name: string, Partial<Shown>, SheetEvent, Partial<Shown>]>([
    ['shows the ways to sign up', {}, 'SIGN_UP', signingUp],
    ['shows the ways to log in', {}, 'LOGIN', loggingIn],
    ['returns from the ways to log in to the start', loggingIn, 'BACK', {}],
    ['opens the sign-up form', signingUp, 'EMAIL', { ...signingUp, view: 1 }],
    ['opens the login form', loggingIn, 'EMAIL', { ...loggingIn, view: 2 }],
    ['asks for the phone number', signingUp, 'PHONE', { ...signingUp, view: 6 }],
    ['returns from the phone number to the ways to sign up', { ...signingUp, view: 6 }, 'BACK', signingUp],
    ['switches from the sign-up form to the login form', { view: 1 }, 'LOGIN', { ...loggingIn, view: 2 }],
    [
      'switches from the login form to the sign-up form',
      { ...loggingIn, view: 2 },
      'SIGN_UP',
      { ...signingUp, view: 1 },
    ],
    ['asks for the code that confirms the address', { view: 1 }, 'UNCONFIRMED', { view: 4 }],
    ['returns from the code to the sign-up form', { view: 4 }, 'BACK', { view: 1 }],
    ['returns from the code to the login form', { ...loggingIn, view: 4 }, 'BACK', { ...loggingIn, view: 2 }],
    ['asks for a new password after sending a code', { view: 1 }, 'RESET_CODE_SENT', { view: 5 }],
    ['opens the login form after the password has changed', { view: 5 }, 'PASSWORD_SET', { ...loggingIn, view: 2 }],
  ])('%s', (_, shown, event, next) => {
    expect(nextView({ ...start, ...shown }, event)).toEqual({ ...start, ...next });
  });

  // "BACK" closes the sheet from the ways to sign up, whereas from the ways to log in it returns
  // to the start.
  it.each<[name: string, Partial<Shown>, SheetEvent, boolean | undefined]>([
    ['without a result if the user goes back', signingUp, 'BACK', undefined],
    ['with the result true after a sign-in', { view: 2 }, 'SIGNED_IN', true],
    ['with the result false after a failure', { view: 2 }, 'FAILED', false],
  ])('closes the sheet %s', (_, shown, event, answer) => {
    // `toEqual` treats an undefined `answer` like a missing one, so the first row checks that no
    // view remains in the result.
    expect(nextView({ ...start, ...shown }, event)).toEqual({ answer });
  });
});
