import { Injectable, inject } from '@angular/core';
import { BehaviorSubject, combineLatest, filter } from 'rxjs';
import { AppStateService } from '../app-state/app-state.service';
import { type ConnectionStatus, network } from '../device/network';
import { isNotNull } from '../is-not-null';
import { translate } from '../language/texts';
import { LoggerService } from '../logging/logger.service';
import { StoreService } from '../store/store.service';
import { FeedbackService } from '../utils/feedback.service';

/** Watches the network status, and shows a toast when the device is offline. */
@Injectable({ providedIn: 'root' })
export class NetworkService {
  private readonly store = inject(StoreService);
  private readonly logger = inject(LoggerService);
  private readonly appState = inject(AppStateService);
  private readonly feedback = inject(FeedbackService);

  private readonly status = new BehaviorSubject<ConnectionStatus | null>(null);
  readonly status$ = this.status.pipe(filter(isNotNull));

  private notice = Promise.resolve();

  /** Starts to watch the network status, for as long as the app runs. */
  init(): void {
    void this.startListen();
    combineLatest([this.status$, this.appState.appState$]).subscribe(([{ connected }, { isActive }]) => {
      if (isActive && !connected) this.notice = this.showOffline();
      else void this.notice.then(() => this.feedback.clearToast('connection'));
    });
  }

  getStatus(): Promise<ConnectionStatus> {
    return network.status();
  }

  /** Reads the current status from the device. If it is offline, a toast asks the user to try again later. */
  async checkOnline(): Promise<boolean> {
    const { connected } = await this.getStatus();
    if (!connected) {
      const [header, message] = [translate('MODALS.networkTitle'), translate('MODALS.networkMessageAction')];
      await this.feedback.showToast(message, { duration: 5000, header, color: 'warning', about: 'connection' });
    }
    return connected;
  }

  /**
   * Whether the device is online, by its last known network status. Before the first status is known, the web view's
   * own status counts. Shows a toast if the device is offline, unless `silent` is set.
   */
  isConnected(silent = false): boolean {
    const connected = this.status.value?.connected ?? navigator.onLine;
    if (!connected && !silent) {
      void this.feedback.showToast(translate('MODALS.networkMessage'), { duration: 3000, about: 'connection' });
    }
    return connected;
  }

  private async startListen(): Promise<void> {
    this.logger.log('Starting network watch...', 'Network Service');
    this.publish(await this.getStatus());
    await network.onChange((status) => {
      this.logger.log(`Network status: ${status.connected}`, 'Network Service: startListen');
      this.publish(status);
    });
  }

  private publish(status: ConnectionStatus): void {
    this.store.setKey('isOffline', !status.connected);
    this.status.next(status);
  }

  private showOffline(): Promise<void> {
    const header = translate('MODALS.networkTitle');
    const options = { duration: 3000, header, color: 'danger', about: 'connection' };
    return this.feedback.showToast(translate('MODALS.networkMessage'), options);
  }
}
