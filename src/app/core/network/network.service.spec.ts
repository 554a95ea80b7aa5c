/*
 * Runs the real NetworkService and its store against a faked device, so that each test decides
 * what the phone reports. `startWith` fakes the first status and catches the listener that the
 * service registers; the tests then call that listener through `change` to play a later change of
 * connection. `appState$` plays leaving the app and returning to it. Toasts only leave a trace in
 * `notices`, whose order shows whether a toast is still visible.
 */
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject } from 'rxjs';
import { AppStateService } from '../app-state/app-state.service';
import { type ConnectionStatus, network } from '../device/network';
import { rollbar } from '../logging/rollbar';
import { StoreService } from '../store/store.service';
import { FeedbackService } from '../utils/feedback.service';
import { NetworkService } from './network.service';

const online: ConnectionStatus = { connected: true, connectionType: 'wifi', reachesGoogle: true };
const offline: ConnectionStatus = { connected: false, connectionType: 'none', reachesGoogle: false };

describe('NetworkService', () => {
  const showToast = vi.fn();
  const clearToast = vi.fn();
  let appState$: BehaviorSubject<{ isActive: boolean }>;
  let notices: ('shown' | 'cleared')[];
  let service: NetworkService;
  let change: (status: ConnectionStatus) => void;

  // Resolves once the service has registered its listener. `startListen` publishes the first
  // status before it registers, so after this call the store is up to date and `change` can be
  // used.
  async function startWith(status: ConnectionStatus): Promise<void> {
    vi.spyOn(network, 'status').mockResolvedValue(status);
    const listening = new Promise<void>((resolve) =>
      vi.spyOn(network, 'onChange').mockImplementation(async (listener) => {
        change = listener;
        resolve();
        return { remove: async () => undefined };
      }),
    );
    // The spies must be in place before this, since `init` asks for the status at once.
    service.init();
    await listening;
  }

  const isOffline = () => TestBed.inject(StoreService).getKey('isOffline');

  // `appState$` starts with the app in the foreground. `combineLatest` emits nothing until both
  // sources have a value, so the first status alone then decides whether a toast appears.
  beforeEach(() => {
    notices = [];
    showToast.mockReset().mockImplementation(async () => void notices.push('shown'));
    clearToast.mockReset().mockImplementation(() => notices.push('cleared'));
    appState$ = new BehaviorSubject<{ isActive: boolean }>({ isActive: true });
    TestBed.configureTestingModule({
      providers: [
        { provide: FeedbackService, useValue: { showToast, clearToast } },
        { provide: AppStateService, useValue: { appState$ } },
        { provide: rollbar, useValue: { error: () => undefined } },
      ],
    });
    service = TestBed.inject(NetworkService);
  });

  afterEach(() => vi.restoreAllMocks());

  it('shows a toast while offline, again at each return to the app, and clears it when online', async () => {
    await startWith(offline);
    // Clearing is chained to the promise of the last toast and so happens a little later; hence
    // the tests wait for `notices` rather than read it at once.
    await vi.waitFor(() => expect(notices).toEqual(['shown']));
    appState$.next({ isActive: false });
    await vi.waitFor(() => expect(notices).toEqual(['shown', 'cleared']));
    appState$.next({ isActive: true });
    await vi.waitFor(() => expect(notices).toEqual(['shown', 'cleared', 'shown']));
    expect(isOffline()).toBe(true);

    change(online);
    await vi.waitFor(() => expect(notices.at(-1)).toBe('cleared'));
    expect(isOffline()).toBe(false);
  });

  it('clears the toast even if the connection returns before it is shown', async () => {
    await startWith(online);
    change(offline);
    change(online);
    // Only the last two entries count, because the online status at the start has already caused a
    // clearing of its own.
    await vi.waitFor(() => expect(notices.slice(-2)).toEqual(['shown', 'cleared']));
  });

  it('isConnected returns the last status, and shows no toast if silent', async () => {
    // Nothing has called `init` yet, so there is no last status and `navigator.onLine` answers.
    expect(service.isConnected()).toBe(true);
    // With the app in the background, the service shows no toast by itself when it starts offline.
    // Any call of `showToast` below therefore comes from `isConnected`.
    appState$.next({ isActive: false });
    await startWith(offline);
    expect(service.isConnected(true)).toBe(false);
    expect(showToast).not.toHaveBeenCalled();
    expect(service.isConnected()).toBe(false);
    expect(showToast).toHaveBeenCalledExactlyOnceWith(
      "We can't detect a network. Please check you have internet available.",
      { duration: 3000, about: 'connection' },
    );
  });

  it('checkOnline reads the current status from the device', async () => {
    await startWith(online);
    expect(await service.checkOnline()).toBe(true);
    expect(showToast).not.toHaveBeenCalled();
    // The device's answer changes without a call of `change`, so the last published status is
    // still online. The false result shows that `checkOnline` asks the device again.
    vi.spyOn(network, 'status').mockResolvedValue(offline);
    expect(await service.checkOnline()).toBe(false);
    expect(showToast.mock.lastCall?.[0]).toBe("Internet can't be found. Try again when you're back online 😉");
  });
});
