/*
 * Runs uploadImage and isUsernameFree against a mocked GraphQL client, user service and toast. The
 * real PhotoUploadService stays in place with only its store and delete methods replaced, so the
 * step that writes the photo's name into the record runs for real, retries included. The clock is
 * faked and starts at 7 ms, which fixes the photo's name and lets waits pass at once. Uploads and
 * deletions go into one shared list, so the tests can compare their order.
 */
import { TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import { GraphqlClient } from 'app/api/graphql-client';
import { UserService } from 'app/auth/user.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhotoUploadService } from 'app/core/utils/photo-upload.service';
import { of } from 'rxjs';
import { EditProfileService } from './edit-profile.service';

const { ERROR, NETWORK } = ErrorType;
const updated = ['Your profile picture was updated'];
const failed = ['Unable to upload this picture at the moment!'];

describe('EditProfileService', () => {
  const done: string[] = [];
  const updateUserInDb$ = vi.fn();
  const showToast = vi.fn<(message: string) => void>();
  const send = vi.fn();

  // An omitted argument, or undefined from a row without `old`, gives old.jpg, while null means a
  // user without a photo. The record must be in the store before uploadImage reads it.
  function service(profilePicture: string | null = 'old.jpg'): EditProfileService {
    TestBed.inject(StoreService).setObject('currentUser', { id: 'ann', profilePicture });
    return TestBed.inject(EditProfileService);
  }

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers({ now: 7 });
    done.length = 0;
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: UserService, useValue: { updateUserInDb$ } },
      ],
    });
    const photos = TestBed.inject(PhotoUploadService);
    // The entry carries the time, so "7 store" shows that the upload starts without a wait.
    vi.spyOn(photos, 'store').mockImplementation(async (_, name) => void done.push(`${Date.now()} store ${name}`));
    vi.spyOn(photos, 'delete').mockImplementation(async (_, name) => !!done.push(`delete ${name}`));
  });

  afterEach(() => vi.useRealTimers());

  it.each([
    { name: 'replaces the old one', answers: ['ann'], deleted: ['old.jpg'], told: updated },
    { name: 'is saved if there was none before', old: null, answers: ['ann'], deleted: [], told: updated },
    {
      name: 'doesn’t delete a provider’s picture',
      old: 'https://x.org/a.jpg',
      answers: ['ann'],
      deleted: [],
      told: updated,
    },
    { name: 'is saved on a retry', answers: [NETWORK, 'ann'], deleted: ['old.jpg'], told: updated },
    { name: 'is deleted if the backend refuses it', answers: [ERROR], deleted: ['7-profile.jpeg'], told: failed },
    {
      name: 'isn’t deleted if the outcome is unknown',
      answers: [NETWORK, NETWORK, NETWORK],
      deleted: [],
      told: failed,
    },
  ])('a new photo $name', async ({ old, answers, deleted, told }) => {
    const times: number[] = [];
    for (const answer of answers) {
      updateUserInDb$.mockImplementationOnce(() => {
        times.push(Date.now());
        return of(answer);
      });
    }
    // Not awaited yet: the upload waits on fake timers, which only the next line moves on.
    const uploading = service(old).uploadImage({ address: 'blob:photo' });
    await vi.runAllTimersAsync();
    expect(await uploading).toBe(told === updated ? '7-profile.jpeg' : null);
    // The photo's name is saved a second after the upload, when the smaller sizes of the photo exist.
    expect(times[0]).toBe(1007);
    // ERROR ends the attempts after one call, while NETWORK leads to further ones, three in the
    // longest row.
    expect(updateUserInDb$).toHaveBeenCalledTimes(answers.length);
    expect(updateUserInDb$).toHaveBeenCalledWith({ profilePicture: '7-profile.jpeg' });
    expect(done).toEqual(['7 store 7-profile.jpeg', ...deleted.map((name) => `delete ${name}`)]);
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(told);
  });

  it('a new photo isn’t saved for another user who signs in during the upload', async () => {
    const uploading = service().uploadImage({ address: 'blob:photo' });
    // uploadImage has already read ann as its user before its first await, so this change makes
    // its later comparison of ids fail.
    TestBed.inject(StoreService).setObject('currentUser', { id: 'mila' });
    await vi.runAllTimersAsync();
    expect(await uploading).toBeNull();
    expect(updateUserInDb$).not.toHaveBeenCalled();
    expect(showToast).not.toHaveBeenCalled();
  });

  // The current user's id is ann, and ownership goes by id, not by name. An empty list counts as
  // free, and a failed look-up as not free.
  it.each([
    ['that no user has', { items: [] }, true],
    ['that the user has', { items: [{ id: 'ann' }] }, true],
    ['that another user has', { items: [{ id: 'mila' }] }, false],
    ['whose look-up fails', null, false],
  ])('checks whether a user name %s is free', async (_, found, isFree) => {
    if (found) send.mockResolvedValue({ data: { getUserByUsername: found } });
    else send.mockRejectedValue(new Error());
    expect(await service().isUsernameFree('ann')).toBe(isFree);
  });
});
