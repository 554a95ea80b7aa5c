/*
 * Checks which photo file is deleted after a list or place gets a new photo. The real upload
 * service runs between the tested service and a stubbed GraphQL client, so its retries and its
 * choice of the file to delete are tested too. Only choosing a photo and deleting a file are
 * replaced.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { networkFailure } from 'app/api/reach';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhotoUploadService } from 'app/core/utils/photo-upload.service';
import { ListPhotosService } from './list-photos.service';

const list = { id: 'supper', headerImg: 'old cover' };
const refusal = { errors: [{ message: 'Not allowed' }] };

describe('ListPhotosService', () => {
  const showToast = vi.fn();
  const deletePhoto = vi.fn<PhotoUploadService['delete']>();
  const send = vi.fn<(document: string, variables: object) => Promise<unknown>>();

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    TestBed.configureTestingModule({
      providers: [
        ListPhotosService,
        { provide: GraphqlClient, useValue: { send } },
        { provide: FeedbackService, useValue: { showToast } },
      ],
    });
    const uploads = TestBed.inject(PhotoUploadService);
    vi.spyOn(uploads, 'initPhotoUploadProcess').mockResolvedValue('new');
    vi.spyOn(uploads, 'delete').mockImplementation(deletePhoto);
  });

  afterEach(() => vi.useRealTimers());

  // After a success the replaced photo goes, and after a refusal the new one. If all three
  // attempts end in a network failure, the record may contain either photo, so neither is deleted.
  it.each([
    { name: 'replaces the cover', answer: 'new', deleted: ['old cover'] },
    {
      name: "replaces a place's photo",
      place: { id: 'supper#bar', images: ['old bar'] },
      answer: 'new',
      deleted: ['old bar'],
    },
    { name: 'adds the first photo of a place', place: { id: 'supper#bar' }, answer: 'new', deleted: [] },
    { name: 'retries after a network failure', failures: [networkFailure], answer: 'new', deleted: ['old cover'] },
    { name: 'deletes the photo if the list refuses it', failures: [refusal], answer: null, deleted: ['new'] },
    {
      name: 'keeps the photo for an unknown outcome',
      failures: [networkFailure, networkFailure, networkFailure],
      answer: null,
      deleted: [],
    },
  ])('$name', async ({ place, failures = [], answer, deleted }) => {
    send.mockResolvedValue({ data: {} });
    // These failures are used up first, in order; later calls get the successful answer. One
    // network failure therefore means that the second attempt succeeds.
    for (const failure of failures) send.mockRejectedValueOnce(failure);
    const uploading = TestBed.inject(ListPhotosService).uploadImage(list, place);
    // Skips the waiting time between attempts. The upload must not be awaited before this, since
    // its fake timers would never fire.
    await vi.runAllTimersAsync();
    expect(await uploading).toBe(answer);
    const input = place ? { id: 'supper#bar', images: ['new'] } : { id: 'supper', headerImg: 'new' };
    expect(send.mock.lastCall![1]).toEqual({ input });
    expect(showToast).toHaveBeenCalledTimes(answer ? 0 : 1);
    expect(deletePhoto.mock.calls).toEqual(deleted.map((name) => ['zelk-lists', name]));
  });
});
