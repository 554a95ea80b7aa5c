/*
 * Counts how often a reader who opens a list's page is asked to join it. Each table row becomes a
 * stubbed route query, sign-in state and set of signals for the shown list. The test then plays
 * the loading of the page in two steps: first the old copy of the list, then the latest version,
 * in which the membership may have ended. The count is taken after both steps, so a question asked
 * too early shows up as well.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, provideRouter } from '@angular/router';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { of } from 'rxjs';
import { UserPlacesListService } from '../user-places-list.service';
import { Invitation } from './invitation';
import { ShownList } from './shown-list';

const stranger = {
  query: { invite: 'true' },
  authenticated: true,
  user: { id: 'eve' },
  isMember: false,
  hasLeft: false,
};

it.each([
  { who: 'a stranger', ...stranger, asked: 1 },
  { who: 'a stranger whose link says "false"', ...stranger, query: { invite: 'false' }, asked: 1 },
  { who: 'a guest', ...stranger, authenticated: false, user: null, asked: 1 },
  { who: 'a member', ...stranger, isMember: true, asked: 0 },
  { who: 'a member who has left on another phone', ...stranger, isMember: true, hasLeft: true, asked: 1 },
  { who: 'a stranger without an invitation', ...stranger, query: { invite: '' }, asked: 0 },
  { who: 'a user whose record has not loaded yet', ...stranger, user: null, asked: 0 },
])('asks $who to join, this many times: $asked', async (reader) => {
  const { asked, authenticated, user, query, hasLeft } = reader;
  // The user answers no, so the code never goes on to sign in or join, and empty objects suffice
  // for those two services.
  const presentYesNoAlert = vi.fn().mockResolvedValue(false);
  const isMember = signal(reader.isMember);
  const isRead = signal(false);
  const shown = {
    list: signal({ id: 'plan', title: 'Friday' }),
    user: signal(user),
    isMember,
    isRead,
  };
  TestBed.configureTestingModule({
    providers: [
      Invitation,
      provideRouter([]),
      { provide: ActivatedRoute, useValue: { queryParams: of(query) } },
      { provide: FeedbackService, useValue: { presentYesNoAlert } },
      { provide: ShownList, useValue: shown },
      { provide: SignInFirstService, useValue: {} },
      { provide: UserPlacesListService, useValue: {} },
    ],
  });
  TestBed.inject(StoreService).setKey('authenticated', authenticated);
  TestBed.inject(Invitation);
  // Lets the invitation react to the old copy while `isRead` is still false. Without this tick, a
  // member who has left would look like a stranger from the start.
  TestBed.tick();
  if (hasLeft) isMember.set(false);
  isRead.set(true);
  TestBed.tick();
  await new Promise((resolve) => setTimeout(resolve));
  expect(presentYesNoAlert).toHaveBeenCalledTimes(asked);
});
