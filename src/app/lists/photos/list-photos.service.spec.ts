/*
 * Runs `uploadImage` with a fake client that fails as often as the row says. Each row then expects
 * a result, a number of toasts, the photos to delete, and the list as the store should hold it.
 * The uploaded photo is named "new", so the deleted names tell whether the old or the new photo
 * goes.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { GraphqlClient } from 'app/api/graphql-client';
import { networkFailure } from 'app/api/reach';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhotoUploadService } from 'app/core/utils/photo-upload.service';
import { ListPhotosService } from './list-photos.service';

const place = { id: 'supper#bar', images: ['old bar'] };
const list = { id: 'supper', headerImg: 'old cover', collectionLink: { items: [place], nextToken: null } };
const refusal = { errors: [{ message: 'Not allowed' }] };

describe('the new photo of a list', () => {
  const showToast = vi.fn();
  const deletePhoto = vi.fn<(folder: string, name: string) => void>();
  const send = vi.fn<(document: string, variables: object) => Promise<unknown>>();

  beforeEach(() => {
    // Also drops queued rejections that a row didn't use up, which would otherwise fail the first
    // calls of the next row.
    vi.resetAllMocks();
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: TranslateService, useValue: { instant: (key: string) => key } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: PhotoUploadService, useValue: { upload: async () => 'new', delete: deletePhoto } },
      ],
    });
    const link = { id: 'ann#supper', listId: 'supper', list };
    // The store holds the same list that is passed to the upload, so the test can read the outcome
    // from there.
    TestBed.inject(StoreService).setList('userPlacesLists', { items: [link], nextToken: null });
  });

  afterEach(() => vi.useRealTimers());

  it.each([
    { name: 'replaces the cover', deleted: ['old cover'], shown: { headerImg: 'new', mainImage: 'new' } },
    {
      name: "replaces a place's photo",
      of: place,
      deleted: ['old bar'],
      shown: { headerImg: 'old cover', collectionLink: { items: [{ id: 'supper#bar', images: ['new'] }] } },
    },
    { name: 'is the first of a place', of: { id: 'supper#bar' }, deleted: [] },
    { name: 'is written at the second try', failures: [networkFailure], deleted: ['old cover'] },
    { name: 'goes when the list refuses it', failures: [refusal], deleted: ['new'], shown: list },
    {
      name: 'stays when nobody can tell whether the list names it',
      failures: [networkFailure, networkFailure, networkFailure],
      deleted: [],
      shown: list,
    },
  ])('$name', async ({ of, failures = [], deleted, shown = {} }) => {
    send.mockResolvedValue({ data: {} });
    // The queued rejections come before the default answer. After one failure the second call
    // succeeds, and after three a fourth would, so the last row also expects that there is no
    // fourth call.
    for (const failure of failures) send.mockRejectedValueOnce(failure);
    const uploading = TestBed.inject(ListPhotosService).uploadImage(list, of);
    // Time is faked, so a pause between two tries ends only when the timers run here. Awaiting the
    // upload before this line could hang.
    await vi.runAllTimersAsync();
    // Compares by identity: a row expects a failure exactly if its `shown` is the `list` object
    // itself.
    const isSaved = shown !== list;
    expect(await uploading).toBe(isSaved ? 'new' : null);
    expect(showToast).toHaveBeenCalledTimes(isSaved ? 0 : 1);
    expect(deletePhoto.mock.calls).toEqual(deleted.map((name) => ['zelk-lists', name]));
    // Compares only the fields that `shown` names, so a row without `shown` accepts any list here.
    expect(TestBed.inject(StoreService).getList('userPlacesLists')?.items[0].list).toMatchObject(shown);
  });
});
