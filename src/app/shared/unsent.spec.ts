/*
 * Checks that a signed-in user's input outlives the app, and that a guest's input stays in memory
 * until a sign-in hands it over. `signIn` writes a session to localStorage and announces it;
 * `openForm` gives a form an injector of its own, so that it can close alone.
 * `TestBed.resetTestingModule()` acts as a restart: it discards the map of contents, so the next
 * form has to read what was saved.
 */
import { Injector, runInInjectionContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { sessionChange$ } from 'app/api/session';
import { backendRecord } from 'environments/backend-record';
import { injectUnsent, unsentByGuest } from './unsent';
import { tidyUnsent } from './unsent-entries';

/**
 * Removing `LastAuthUser` under this prefix is enough to make the user a guest again, even if the
 * token stays.
 */
const kept = `CognitoIdentityServiceProvider.${backendRecord.aws_user_pools_web_client_id}`;

/** Saves a session on the device, as the sign-in client does. */
function signIn(sub: string): void {
  localStorage.setItem(`${kept}.LastAuthUser`, sub);
  localStorage.setItem(`${kept}.${sub}.idToken`, `header.${btoa(JSON.stringify({ sub }))}.signature`);
  // Has to follow both writes, because open forms look up the new user's ID when this fires.
  sessionChange$.next();
  tidyUnsent(sub);
}

/** Opens a form with a note. `close` destroys the form, as leaving its page does. */
function openForm(subject = 'note', days?: number) {
  // Destroying this child injector closes one form. The map of contents belongs to the root
  // injector and remains, so a guest's input can come back.
  const injector = Injector.create({ providers: [], parent: TestBed.inject(Injector) });
  const note = runInInjectionContext(injector, () => injectUnsent().of(subject, '', days));
  return { note, close: () => injector.destroy() };
}

const noteOf = (subject?: string) => openForm(subject).note();
const entries = () => Object.keys(localStorage).filter((key) => key.startsWith('unsent'));

beforeEach(() => localStorage.clear());
// `setSystemTime` without fake timers replaces only the date, and this restores it.
afterEach(() => vi.useRealTimers());

describe('unsent input of a user', () => {
  beforeEach(() => {
    signIn('ann');
    openForm().note.set('By the win');
    TestBed.resetTestingModule();
  });

  it('is restored after the phone has ended the app, until it is sent', () => {
    const { note } = openForm();
    expect([note(), noteOf('other')]).toEqual(['By the win', '']);
    // `update` goes through the replaced `set`, so the longer text is saved too.
    note.update((text) => `${text}dow`);
    TestBed.resetTestingModule();
    expect(noteOf()).toBe('By the window');
    openForm().note.set('');
    expect(entries()).toEqual([]);
  });

  it('is hidden from another user, and deleted once that user has signed in', () => {
    signIn('ben');
    expect([noteOf(), entries()]).toEqual(['', []]);
  });

  it('is empty once it was sent in another window', () => {
    openForm().note.set('By the door');
    // The signal in memory still holds "By the door". It no longer matches the storage, so
    // `isCurrent` is false and the next form starts afresh.
    for (const entry of entries()) localStorage.removeItem(entry);
    expect(noteOf()).toBe('');
  });

  it('expires after the number of days that the form sets, even while the app stays open', () => {
    const open = () => openForm('note', 1).note();
    expect(open()).toBe('By the win');
    // Two days exceed the form's limit of one, so `read` gives the empty value and the signal in
    // memory is dropped.
    vi.setSystemTime(Date.now() + 2 * 24 * 3600_000);
    expect(open()).toBe('');
  });

  it('expires after a week by default', () => {
    vi.setSystemTime(Date.now() + 8 * 24 * 3600_000);
    expect(noteOf()).toBe('');
    // Reading an expired entry only ignores it. The entry is deleted by `tidyUnsent`, which runs
    // at this sign-in.
    signIn('ann');
    expect(entries()).toEqual([]);
  });
});

describe('unsent input of a guest', () => {
  it('is saved for the user who signs in from that form, even if the onboarding closes it', () => {
    const form = openForm();
    form.note.set('By the window');
    expect(entries()).toEqual([]);
    signIn('ann');
    form.close();
    expect(noteOf()).toBe('By the window');
    TestBed.resetTestingModule();
    expect(noteOf()).toBe('By the window');
  });

  it('is restored when the form opens again, but not after signing in elsewhere', () => {
    const form = openForm();
    form.note.set('By the window');
    form.close();
    const again = openForm();
    expect(again.note()).toBe('By the window');
    // A closed form no longer listens for the session, so its content keeps no owner and doesn't
    // match "ann" afterwards.
    again.close();
    signIn('ann');
    expect([noteOf(), entries()]).toEqual(['', []]);
  });

  it('can be read from all open forms, to survive a sign-in on another site', () => {
    const closed = openForm('closed');
    closed.note.set('Never mind');
    closed.close();
    openForm('empty');
    openForm().note.set('By the window');
    // The closed form has left the set of open forms, and the empty one contributes no pair.
    expect(unsentByGuest()).toEqual({ note: 'By the window' });
    signIn('ann');
    expect(unsentByGuest()).toEqual({});
  });

  it('if empty, is replaced by what the user had typed before', () => {
    signIn('ann');
    openForm().note.set('By the window');
    localStorage.removeItem(`${kept}.LastAuthUser`);
    TestBed.resetTestingModule();
    const { note } = openForm();
    expect(note()).toBe('');
    signIn('ann');
    expect(note()).toBe('By the window');
  });
});
