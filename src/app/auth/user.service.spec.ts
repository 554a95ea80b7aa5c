/*
 * Checks which value wins when a reload returns an outdated field: the user's own change if the
 * backend saved it, the response if the backend refused it.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';
import { UserService } from './user.service';

it.each([
  { what: 'that was just saved', isSaved: true, stands: false },
  { what: 'that the backend refused', isSaved: false, stands: true },
])('if a response ignores a change $what, allowNotifications is $stands', async ({ isSaved, stands }) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const send = async (document: string) => {
    if (document.includes('mutation') && !isSaved) throw { errors: [{ message: 'Not allowed' }] };
    // The reload still returns the old `true`, while `city` is new to the store and so proves that
    // the response was applied.
    return { data: { getUser: { id: 'ann', allowNotifications: true, city: 'Paris' }, updateUser: { id: 'ann' } } };
  };
  TestBed.configureTestingModule({ providers: [{ provide: GraphqlClient, useValue: { send } }] });
  const store = TestBed.inject(StoreService);
  store.setObject('currentUser', { id: 'ann', allowNotifications: true });
  const users = TestBed.inject(UserService);
  // Finish the update first: `ownChanges` gets it only on success, before the reload looks there.
  await firstValueFrom(users.updateUserInDb$({ allowNotifications: false }));
  await users.readChanges();
  expect(store.getObject('currentUser')).toMatchObject({ allowNotifications: stands, city: 'Paris' });
});
