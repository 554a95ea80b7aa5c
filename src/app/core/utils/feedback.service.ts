import { Injectable, inject } from '@angular/core';
import { type Params, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { withTimeout } from 'app/api/reach';
import { waitFor } from 'app/api/retries';
import { firstValueFrom } from 'rxjs';
import { isDarkMode } from '../device/color-scheme';
import { isAndroid } from '../device/platform';
import { inCallOrder } from '../in-call-order';
import { injectLater } from '../inject-later';
import { translate } from '../language/texts';
import { LoggerService } from '../logging/logger.service';
import { type AnswerOf, type ModalName, type ModalOf, type PropertiesOf, loadModal } from '../modals';
import { noteView } from '../note-view';
import { closeOverlayOnTop, overlayClosed$, overlayOnTop } from './overlay-on-top';
import { placeOfToast } from './place-of-toast';
import { reloadReason } from './reload-reason';

const pauseBetweenLooks = 50;

/** Options for a modal that the user can close by swiping down. */
const draggable = { breakpoints: [0, 1], initialBreakpoint: 1, handle: false };

export interface ToastOptions {
  /** In milliseconds. Without a duration, the toast stays until it is closed. */
  duration?: number;
  header?: string;
  /** The page that the toast's button leads to. */
  route?: unknown[];
  queryParams?: Params;
  buttonText?: string;
  cssClass?: string | string[];
  position?: 'top' | 'middle' | 'bottom';
  color?: string;
  /**
   * The topic of the toast, such as "connection". A newer toast on the same topic replaces this toast, and `clearToast`
   * closes it.
   */
  about?: string;
}

/** Toasts, alerts, the loading overlay and modals. */
@Injectable({ providedIn: 'root' })
export class FeedbackService {
  private readonly overlays = injectLater(() => import('./overlays').then((m) => m.Overlays));
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly logger = inject(LoggerService);

  /** Modals that are about to open: their code is loading, or they are still sliding in. */
  private readonly opening = new Set<ModalName>();
  private readonly loadingCalls = inCallOrder();
  private loading?: HTMLIonLoadingElement;
  /** Resolves to the user's answer to the alert that offers a reload. Undefined if the alert isn't open. */
  private reload?: Promise<boolean>;

  async showToast(message: string, options: ToastOptions = {}): Promise<void> {
    const { duration, header, route, queryParams, buttonText, cssClass, about } = options;
    const color = options.color ?? (isDarkMode() ? 'light' : 'dark');
    const openRoute = () => {
      void this.openRoute(route!, queryParams);
    };
    const button = route
      ? { text: buttonText || translate('TOAST.go'), handler: openRoute }
      : { text: buttonText || translate('TOAST.clear'), role: 'cancel' };
    try {
      const { toasts } = await this.overlays();
      const { position, lift } = placeOfToast(options.position);
      const toast = await toasts.create({
        header,
        message,
        duration: duration || undefined,
        position,
        color,
        cssClass,
        buttons: duration && !route ? [] : [{ side: 'end', ...button }],
      });
      if (lift) toast.style.setProperty('--lift', lift);
      clearPlaceOf(toast);
      if (about) {
        this.clearToast(about);
        toast.dataset['about'] = about;
      }
      void toast.present();
    } catch (error) {
      this.logger.error(error, 'showToast - Utils Service');
    }
  }

  /**
   * Closes the toasts on a topic. For example, closes the toast about a lost connection once the device is online
   * again.
   */
  clearToast(about: string): void {
    for (const toast of document.querySelectorAll('ion-toast')) {
      if (toast.dataset['about'] === about) void toast.dismiss();
    }
  }

  /**
   * Asks a question in an alert, and returns whether the user confirmed it. With `dismissable`, a tap outside the alert
   * closes it and counts as "no". With `atOnce`, returns while the alert is still closing: Safari opens windows and
   * copies text only right after a tap.
   */
  async presentYesNoAlert(
    header: string,
    message: string,
    buttonTexts: string[] = [],
    { dismissable = false, atOnce = false } = {},
  ): Promise<boolean> {
    const [confirm = translate('ALERT.okay'), cancel = translate('ALERT.cancel')] = buttonTexts;
    const { alerts } = await this.overlays();
    const alert = await alerts.create({
      header,
      message,
      backdropDismiss: dismissable,
      buttons: [
        { text: cancel, role: 'cancel', cssClass: 'secondary' },
        { text: confirm, role: 'confirm' },
      ],
    });
    const answer = atOnce ? alert.onWillDismiss() : alert.onDidDismiss();
    await alert.present();
    return (await answer).role === 'confirm';
  }

  async showAlert(header: string, message: string, button = translate('COMMON.okay')): Promise<void> {
    const { alerts } = await this.overlays();
    const alert = await alerts.create({
      header,
      message,
      backdropDismiss: false,
      buttons: [button],
    });
    await alert.present();
  }

  /**
   * Shows the loading overlay, which blocks the app until `hideLoading` is called. Replaces an overlay that is still
   * open.
   */
  showLoading(message?: string | null, cssClass?: string | string[]): Promise<void> {
    return this.replaceLoading(async () => {
      const { loadings } = await this.overlays();
      this.loading = await loadings.create({ message: message || undefined, cssClass });
      await this.loading.present();
    });
  }

  hideLoading(): Promise<void> {
    return this.replaceLoading();
  }

  /** Shows the loading overlay until `work` ends, and returns its result. */
  async whileLoading<Result>(message: string | null, work: () => Promise<Result>): Promise<Result> {
    // Wait until the overlay is open: alerts that `work` shows have to open on top of it.
    await this.showLoading(message);
    try {
      return await work();
    } finally {
      await this.hideLoading();
    }
  }

  /**
   * Opens a modal by its selector or class, and returns its result. A double tap opens it only once. If the user
   * leaves the page while the modal's code is loading, the modal doesn't open.
   */
  openModal<Name extends ModalName>(
    component: Name,
    properties?: PropertiesOf<ModalOf<Name>>,
    cssClass?: string | string[],
    presentingElement?: HTMLElement,
  ): Promise<AnswerOf<ModalOf<Name>>>;
  async openModal(
    component: ModalName,
    properties?: object,
    cssClass?: string | string[],
    presentingElement?: HTMLElement,
  ): Promise<unknown> {
    if (this.opening.has(component)) return undefined;
    this.opening.add(component);
    const hasLeft = noteView(this.router);
    try {
      const { modals } = await this.overlays();
      const loaded = typeof component === 'string' ? await withTimeout(() => loadModal(component)) : component;
      if (hasLeft()) {
        this.opening.delete(component);
        return undefined;
      }
      const modal = await modals.create({
        component: loaded,
        componentProps: { ...properties },
        cssClass,
        canDismiss: true,
        presentingElement: isAndroid ? undefined : presentingElement,
        ...(String(cssClass).includes('large-overlay-modal') && draggable),
      });
      void modal.present().finally(() => this.opening.delete(component));
      return (await modal.onDidDismiss()).data;
    } catch (error) {
      this.opening.delete(component);
      this.logger.error(error, 'openModal - Utils Service');
      if (!hasLeft()) this.showNotLoaded(error);
      return undefined;
    }
  }

  /** Whether a modal is about to open. */
  isOpening(): boolean {
    return this.opening.size > 0;
  }

  /**
   * Tells the user that the code of a page or a modal couldn't be loaded. Offers to reload the app if only that helps;
   * else shows a toast about the connection. `error` is the error of the failed import.
   */
  showNotLoaded(error?: unknown): void {
    void this.offerReload(error).then((isOffered) => {
      if (!isOffered) void this.showToast(translate('TOAST.ERRORS.loadPart'), { duration: 3000, about: 'connection' });
    });
  }

  /**
   * Offers to reload the app if only that can load the code whose import failed with this error. Returns false if there
   * is no such need, else true once the user has answered.
   */
  async offerReload(error: unknown): Promise<boolean> {
    const reason = await reloadReason(error);
    if (!reason) return false;
    const text = (name: string) => translate(`ALERT.${reason}.${name}`);
    // The code for alerts may be gone, too.
    this.reload ??= this.presentYesNoAlert(text('title'), text('message'), [translate('ALERT.reload')]).catch(() =>
      confirm(text('message')),
    );
    if (await this.reload) location.reload();
    this.reload = undefined;
    return true;
  }

  /**
   * Closes the top modal, and passes the result to its opener. Returns false if no modal is open, or if it is already
   * closing.
   */
  async closeModal(answer?: unknown): Promise<boolean> {
    const { modals } = await this.overlays();
    return modals.dismiss(answer).catch(() => false);
  }

  /** Waits until all modals and alerts are closed, including a modal that is about to open. */
  async modalsClosed(): Promise<void> {
    while (this.isOpening() || overlayOnTop()) {
      // Wait until the visible modal or alert is closed. A modal that is still loading may never appear: only pause,
      // and then check again whether a modal is open.
      if (overlayOnTop()) await firstValueFrom(overlayClosed$);
      // The code that opened the modal gets its result now, and may open another modal: wait before checking again.
      await waitFor(pauseBetweenLooks);
    }
  }

  /** Closes all modals, and an alert or action sheet if it can be cancelled, before the app opens another page. */
  async closeModals(): Promise<void> {
    // Close each modal separately, since the top one may already be closing.
    for (const modal of [...document.querySelectorAll('ion-modal')].reverse()) await modal.dismiss();
    closeOverlayOnTop();
  }

  private replaceLoading(show?: () => Promise<void>): Promise<void> {
    return this.loadingCalls(async () => {
      try {
        await this.loading?.dismiss();
        this.loading = undefined;
        await show?.();
      } catch (error) {
        console.error(error);
      }
    });
  }

  private async openRoute(route: unknown[], queryParams?: Params): Promise<void> {
    // Otherwise the page would open hidden behind the modals.
    await this.closeModals();
    try {
      await this.navigation.navigateForward(route, { queryParams });
    } catch {
      await this.navigation.navigateRoot('tabs/tabs/discover', { animated: true, animationDirection: 'forward' });
    }
  }
}

/**
 * Closes two kinds of older toasts at the position of a new toast: those with a duration, since they would stick out
 * behind the new toast, and those with the same message, since the user would have to close that message twice.
 */
function clearPlaceOf(newToast: HTMLIonToastElement): void {
  for (const toast of document.querySelectorAll('ion-toast')) {
    const isDone = !!toast.duration || toast.message === newToast.message;
    if (toast !== newToast && toast.position === newToast.position && isDone) void toast.dismiss();
  }
}
