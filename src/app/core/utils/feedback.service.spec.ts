/*
 * Tests `FeedbackService` against stubs for the overlays and the navigation, so no real toast,
 * alert or modal opens. The loading stub records its messages in `onScreen` while they are
 * presented; the toast and alert mocks keep the options that the service passed, from which the
 * tests read the buttons. Where the service searches the document for open overlays, the tests add
 * real elements to it.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { rollbar } from '../logging/rollbar';
import { setModals } from '../modals';
import { FeedbackService } from './feedback.service';
import { Overlays } from './overlays';

describe('FeedbackService', () => {
  const toast = vi.fn();
  const alert = vi.fn();
  const navigation = { navigateForward: vi.fn(), navigateRoot: vi.fn() };
  const onScreen = new Set<string>();
  let feedback: FeedbackService;

  beforeEach(() => {
    // Also removes the results that an earlier test gave the mocks, so the default toast has to be
    // set again below.
    vi.resetAllMocks();
    onScreen.clear();
    toast.mockResolvedValue({ present: () => undefined, dataset: {} });
    const loading = {
      create: async ({ message }: { message: string }) => ({
        present: async () => void onScreen.add(message),
        dismiss: async () => onScreen.delete(message),
      }),
    };
    TestBed.configureTestingModule({
      providers: [
        {
          provide: Overlays,
          useValue: {
            toasts: { create: toast },
            alerts: { create: alert },
            loadings: loading,
            modals: { dismiss: () => Promise.reject(new Error('no overlay')) },
          },
        },
        { provide: NavController, useValue: navigation },
        { provide: rollbar, useValue: { error: () => undefined } },
      ],
    });
    feedback = TestBed.inject(FeedbackService);
  });

  // Buttons of the newest toast, as passed to `create`.
  const buttons = () => toast.mock.lastCall![0].buttons as { text: string; handler?: () => void }[];

  it.each([
    {
      name: 'shows no button on a temporary toast',
      duration: 2000,
      route: undefined,
      text: undefined,
      button: undefined,
    },
    {
      name: 'shows "Clear" on a toast that stays',
      duration: undefined,
      route: undefined,
      text: undefined,
      button: 'Clear',
    },
    { name: 'shows a given text instead of "Clear"', duration: 0, route: undefined, text: 'Close', button: 'Close' },
    {
      name: 'shows "Go" if the toast leads to a page',
      duration: 2000,
      route: ['place'],
      text: undefined,
      button: 'Go',
    },
    { name: 'shows a given text instead of "Go"', duration: undefined, route: ['place'], text: 'Open', button: 'Open' },
  ])('$name', async ({ duration, route, text, button }) => {
    // A duration of 0 counts as none: the toast stays, and so needs a button to close it.
    await feedback.showToast('Saved', { duration, route, buttonText: text });
    expect(buttons()[0]?.text).toBe(button);
  });

  it('closes a toast without a duration when there is a newer one about the same subject', async () => {
    // The elements must be in the document, because `clearToast` looks for open toasts there.
    // Their messages differ and they have no duration of their own, so only the shared topic
    // "offer" can close one.
    const [refused, other, saved] = ['Not today', 'Card refused', 'Saved'].map((message) => {
      const element = document.body.appendChild(document.createElement('ion-toast'));
      return Object.assign(element, { message, present: vi.fn(), dismiss: vi.fn() });
    });
    toast.mockResolvedValueOnce(refused).mockResolvedValueOnce(other).mockResolvedValueOnce(saved);
    await feedback.showToast('Not today', { about: 'offer' });
    await feedback.showToast('Card refused', { about: 'card' });
    await feedback.showToast('Saved', { about: 'offer', duration: 3000 });
    // "Saved" is in the document from the start, but isn't closed: `showToast` clears the topic
    // before it marks the new toast with it.
    expect([refused, other, saved].map(({ dismiss }) => dismiss.mock.calls.length)).toEqual([1, 0, 0]);
    for (const element of [refused, other, saved]) element.remove();
  });

  it('opens the home tab if the route of a toast does not exist', async () => {
    navigation.navigateForward.mockRejectedValue(new Error('no such page'));
    await feedback.showToast('Saved', { duration: 2000, route: ['nowhere'] });
    buttons()[0].handler!();
    // The handler returns nothing to await, and the service closes the modals and tries the
    // missing page before it falls back to the home tab.
    await vi.waitFor(() => expect(navigation.navigateRoot.mock.lastCall?.[0]).toBe('tabs/tabs/discover'));
  });

  it('takes the text of the confirm button first, and returns whether it was tapped', async () => {
    alert.mockResolvedValue({ present: () => undefined, onDidDismiss: async () => ({ role: 'confirm' }) });
    expect(await feedback.presentYesNoAlert('Leave?', '', ['Leave'])).toBe(true);
    const texts = (alert.mock.lastCall![0].buttons as { text: string }[]).map(({ text }) => text);
    // The one given text goes to the confirm button, though that button comes second; "Cancel" is
    // the default.
    expect(texts).toEqual(['Cancel', 'Leave']);
  });

  it('never leaves a loading overlay behind', async () => {
    // These calls aren't awaited, so they compete. If they overlapped, each could find `loading`
    // still undefined and leave its overlay open; run in turn, each closes the one before it.
    void feedback.showLoading('first');
    void feedback.showLoading('second');
    await feedback.showLoading('third');
    expect([...onScreen]).toEqual(['third']);
    void feedback.showLoading('fourth');
    // Called while "fourth" may still be opening. The hiding has to wait its turn, or it would
    // find nothing to close and the overlay would appear afterwards.
    await feedback.hideLoading();
    expect([...onScreen]).toEqual([]);
  });

  it('shows the loading overlay until the work ends, even if it fails', async () => {
    // Returns what is on the screen when the work begins, which shows that the overlay was open by
    // then.
    const work = vi.fn(async () => [...onScreen]);
    expect(await feedback.whileLoading('Saving...', work)).toEqual(['Saving...']);
    expect([...onScreen]).toEqual([]);
    work.mockRejectedValue(new Error('Broken'));
    await expect(feedback.whileLoading('Saving...', work)).rejects.toThrow('Broken');
    expect([...onScreen]).toEqual([]);
  });

  it('returns the result of an alert before modalsClosed resolves', async () => {
    // Stands in for an open alert. `closed` is tied to its dismiss event, so the answer and the
    // end of the wait both depend on the same event.
    const element = Object.assign(document.createElement('ion-alert'), { presented: true, present: () => undefined });
    const closed = new Promise((resolve) => element.addEventListener('ionAlertDidDismiss', resolve));
    alert.mockResolvedValue(Object.assign(element, { onDidDismiss: () => closed.then(() => ({ role: 'cancel' })) }));
    // Has to happen before `modalsClosed` is called, which would resolve at once if it found
    // nothing open.
    document.body.append(element);
    const order: string[] = [];
    const answered = feedback.presentYesNoAlert('Leave?', '').then(() => order.push('answer'));
    const waited = feedback.modalsClosed().then(() => order.push('end of the wait'));
    await vi.waitFor(() => expect(alert).toHaveBeenCalled());
    // After the event, `modalsClosed` pauses for 50 ms and looks again. By then the alert must no
    // longer count as open, or the loop would wait for another event. The answer arrives during
    // that pause.
    element.presented = false;
    element.dispatchEvent(new Event('ionAlertDidDismiss', { bubbles: true }));
    element.remove();
    await Promise.all([answered, waited]);
    expect(order).toEqual(['answer', 'end of the wait']);
  });

  it('stops waiting for a modal that can’t be loaded', async () => {
    setModals({ 'calendar-modal': () => Promise.reject(new Error('offline')) });
    void feedback.openModal('calendar-modal');
    // `openModal` registers the modal before its first `await`, so this is already true without
    // waiting.
    expect(feedback.isOpening()).toBe(true);
    // No overlay ever appears here, so no close event can end the wait. The loop looks again every
    // 50 ms until the failed import has removed the modal from `opening`.
    await feedback.modalsClosed();
    expect(feedback.isOpening()).toBe(false);
    setModals({});
  });

  it('closes nothing when nothing is open', async () => {
    // The stub rejects `dismiss`, and `closeModal` turns that into false.
    await expect(feedback.closeModal()).resolves.toBe(false);
    await expect(feedback.hideLoading()).resolves.toBeUndefined();
  });
});
