import { type SheetEvent, type Shown, nextView } from './next-view';

const start: Shown = { view: 0, buttonsView: 'MAIN' };
const signingUp: Partial<Shown> = { buttonsView: 'SIGN_UP' };
const loggingIn: Partial<Shown> = { buttonsView: 'LOGIN' };

describe('nextView', () => {
  it.each<[Partial<Shown>, SheetEvent, Partial<Shown>]>([
    [{}, 'SIGN_UP', signingUp],
    [{}, 'LOGIN', loggingIn],
    [loggingIn, 'BACK', {}],
    [signingUp, 'EMAIL', { ...signingUp, view: 1 }],
    [loggingIn, 'EMAIL', { ...loggingIn, view: 2 }],
    [signingUp, 'PHONE', { ...signingUp, view: 6 }],
    [{ ...signingUp, view: 6 }, 'BACK', signingUp],
    [{ view: 1 }, 'LOGIN', { ...loggingIn, view: 2 }],
    [{ ...loggingIn, view: 2 }, 'SIGN_UP', { ...signingUp, view: 1 }],
    [{ view: 1 }, 'UNCONFIRMED', { view: 4 }],
    [{ view: 4 }, 'BACK', { view: 1 }],
    [{ ...loggingIn, view: 4 }, 'BACK', { ...loggingIn, view: 2 }],
    [{ view: 1 }, 'RESET_CODE_SENT', { view: 5 }],
    [{ view: 5 }, 'PASSWORD_SET', { ...loggingIn, view: 2 }],
  ])('from %o, %s leads to %o', (shown, event, next) => {
    expect(nextView({ ...start, ...shown }, event)).toEqual({ ...start, ...next });
  });

  it.each<[Partial<Shown>, SheetEvent, boolean | undefined]>([
    [signingUp, 'BACK', undefined],
    [{ view: 2 }, 'SIGNED_IN', true],
    [{ view: 2 }, 'FAILED', false],
  ])('from %o, %s closes the sheet with the result %s', (shown, event, answer) => {
    expect(nextView({ ...start, ...shown }, event)).toEqual({ answer });
  });
});
