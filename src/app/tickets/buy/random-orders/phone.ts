/*
 * Runs the ticket form and its payment services in Angular's TestBed as an app on a buyer's phone,
 * with fakes for the network, analytics, attendance and feedback. `startApp` has to come before
 * the other actions, since they inject services from the TestBed, and after `endApp` it can be
 * called again. What the app saved in `localStorage`, `going` and `purchases` outlive a run, while
 * the form, the question and the notices are dropped with it. The fakes put toasts and questions
 * into fields, where the simulated buyer finds them.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { waitFor } from 'app/api/retries';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService, type ToastOptions } from 'app/core/utils/feedback.service';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { mapTicketAvailability } from 'app/events/ticket-availability';
import { LateTicketsService } from 'app/tickets/payment/late-tickets.service';
import { StripeService } from 'app/tickets/payment/stripe.service';
import { backendRecord } from 'environments/backend-record';
import { vi } from 'vitest';
import { BuyTicketsComponent } from '../buy-tickets.modal';
import type { Decisions } from './decisions';
import { frames } from './frames';
import { type Outside, buyer } from './outside';

/**
 * For this long, a closing form is no longer `presented`, but its component still exists and
 * `Phone.form` still points to it.
 */
const slideMs = 400;

/** An open ticket form and the modal that contains it. */
interface Form {
  fixture: ComponentFixture<BuyTicketsComponent>;
  modal: HTMLIonModalElement & { presented: boolean };
}

interface Question {
  text: string;
  answer: (isYes: boolean) => void;
}

/**
 * `canDismiss` may be a plain value or a function with a possibly delayed answer. A missing value
 * counts as a refusal.
 */
async function mayLeave({ modal }: Form): Promise<boolean> {
  const { canDismiss } = modal;
  return typeof canDismiss === 'function' ? canDismiss() : !!canDismiss;
}

/** Without a session, the app wouldn't save the buyer's choice of tickets. */
function saveSession(): void {
  // The user id has to be the same in both keys and in the `sub` of the token, whose middle part
  // is base64-encoded JSON.
  const key = `CognitoIdentityServiceProvider.${backendRecord.aws_user_pools_web_client_id}`;
  localStorage.setItem(`${key}.LastAuthUser`, buyer.id);
  localStorage.setItem(`${key}.${buyer.id}.idToken`, `header.${btoa(JSON.stringify({ sub: buyer.id }))}.signature`);
}

/** Simulates the app on the buyer's phone, which may end the app at any moment. */
export class Phone {
  /**
   * `playPurchase` lets `document.hidden` return this field, so it has to change before the
   * listeners for `visibilitychange` are called.
   */
  isHidden = false;
  form?: Form;
  question?: Question;
  /** The texts of the toasts that the buyer hasn't read yet. */
  notices: string[] = [];
  /** The number of purchases that were reported to the analytics. */
  purchases = 0;
  /** The ids of the events that the buyer attends. */
  readonly going = new Set<string>();
  /**
   * Keeps counting across runs, so that each request has a decision name of its own, such as
   * "attendance 2".
   */
  private attendances = 0;
  private busySince?: number;
  /** The app's listeners for `visibilitychange`, which have to be removed when the app ends. */
  private readonly listeners: Parameters<typeof document.addEventListener>[] = [];
  /** The number of the app's current run. Toasts and analytics from earlier runs are ignored. */
  private run = 0;

  constructor(
    private readonly outside: Outside,
    private readonly decisions: Decisions,
    private readonly tell: (news: string) => void,
  ) {
    // Bound before the spy replaces the method. Calling `document.addEventListener` within the
    // mock would call the mock again, without end.
    const add = document.addEventListener.bind(document);
    vi.spyOn(document, 'addEventListener').mockImplementation((...listener: Parameters<typeof add>) => {
      if (listener[0] === 'visibilitychange') this.listeners.push(listener);
      add(...listener);
    });
  }

  startApp(): void {
    const { outside } = this;
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send: outside.send } },
        { provide: LoggerService, useValue: { error: () => undefined, log: () => undefined } },
        { provide: AnalyticsService, useFactory: () => this.analytics() },
        { provide: AttendanceService, useValue: { addUserToEvent: this.addToEvent } },
        { provide: FeedbackService, useFactory: () => this.feedback() },
      ],
    });
    // The user, the state of the line and the session are set before `goOn`, because the service
    // may need them at once.
    const store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setKey('isOffline', outside.isOffline);
    store.setObject('currentUser', buyer);
    saveSession();
    this.goOn();
  }

  /** Ends the app without a warning. Everything that was running stops. */
  async endApp(): Promise<void> {
    this.tell('the phone ends the app');
    // From here on, callbacks that remember the earlier number no longer count purchases or show
    // toasts.
    this.run++;
    const now = Date.now();
    vi.clearAllTimers();
    // An app that is killed can't save anything on its way out. Whatever the teardown below writes
    // or removes is therefore undone with this copy.
    const saved = { ...localStorage };
    this.form?.modal.remove();
    [this.form, this.question, this.notices] = [undefined, undefined, []];
    TestBed.resetTestingModule();
    // `splice(0)` also empties the list, so the next run starts without the listeners of this one.
    for (const listener of this.listeners.splice(0)) document.removeEventListener(...listener);
    frames.finish();
    // Lets promise chains that are already under way run out before the storage is restored. The
    // timers they start are cleared right after.
    for (let turn = 0; turn < 100; turn++) await Promise.resolve();
    vi.clearAllTimers();
    vi.setSystemTime(now);
    localStorage.clear();
    Object.assign(localStorage, saved);
  }

  openForm(): void {
    TestBed.inject(StoreService).setObject('currentEvent', mapTicketAvailability(this.outside.event));
    const fixture = TestBed.createComponent(BuyTicketsComponent);
    fixture.componentRef.setInput('event', this.outside.event);
    const modal = document.createElement('ion-modal') as Form['modal'];
    // `form` is declared only below, which works because `dismiss` is called later. Passing it
    // explicitly keeps a late call from closing a newer form.
    Object.assign(modal, { presented: true, canDismiss: true, dismiss: () => this.closeForm(form) });
    document.body.append(modal);
    modal.append(fixture.nativeElement as HTMLElement);
    const form = { fixture, modal };
    this.form = form;
  }

  /** Closes the form if it allows that. Returns whether it was closed. */
  async closeForm(form = this.form): Promise<boolean> {
    if (!form?.modal.presented) return false;
    // `presented` is checked again because another call may have closed the form while this one
    // waited for the answer. Of two quick taps, only one closes it.
    if (!(await mayLeave(form)) || !form.modal.presented) return false;
    form.modal.presented = false;
    form.modal.dispatchEvent(new Event('ionModalWillDismiss', { bubbles: true }));
    await waitFor(slideMs);
    form.fixture.destroy();
    form.modal.remove();
    // During the slide, the app may have ended or a new form may have opened, which must not be
    // forgotten here.
    if (this.form === form) this.form = undefined;
    return true;
  }

  /** How long the open form has refused to close, in milliseconds. */
  async busyFor(): Promise<number> {
    // Measures from look to look: if the form refuses at 10 s and at 13 s, the results are 0 and
    // 3000. One look at a form that may close, or at none, starts the count anew.
    const { form } = this;
    const isBusy = !!form?.modal.presented && !(await mayLeave(form));
    this.busySince = isBusy ? (this.busySince ?? Date.now()) : undefined;
    return isBusy ? Date.now() - this.busySince! : 0;
  }

  hide(isHidden: boolean): void {
    if (isHidden === this.isHidden) return;
    this.isHidden = isHidden;
    this.tell(isHidden ? 'the buyer leaves the app' : 'the buyer comes back');
    document.dispatchEvent(new Event('visibilitychange'));
    if (!isHidden) this.goOn();
  }

  setLine(isOffline: boolean): void {
    if (isOffline === this.outside.isOffline) return;
    // The outside changes before the store does, so that code reacting to the store already meets
    // the new state of the line.
    this.outside.isOffline = isOffline;
    this.tell(isOffline ? 'the line goes' : 'the line is back');
    TestBed.inject(StoreService).setKey('isOffline', isOffline);
  }

  private goOn(): void {
    void TestBed.inject(LateTicketsService).goOn();
  }

  private analytics() {
    const run = this.run;
    const trackEvent = (name: string) => {
      if (name === 'Purchase' && run === this.run) this.purchases++;
    };
    return { trackEvent, trackFbEvent: () => undefined };
  }

  private readonly addToEvent = async ({ id }: { id: string }) => {
    // Whether the request gets lost is decided before the wait, but the line is checked after it,
    // so a line that goes within the 200 ms also loses the request. A lost repetition still
    // returns true if an earlier request got through.
    const isLost = this.decisions.happens(`attendance ${++this.attendances}`, 0.15);
    await waitFor(200);
    if (!isLost && !this.outside.isOffline) this.going.add(id);
    return this.going.has(id);
  };

  private feedback() {
    const run = this.run;
    return {
      showToast: async (message: string, { header = '' }: ToastOptions = {}) => {
        if (run !== this.run) return;
        this.tell(`notice: ${[header, message].filter(Boolean).join(' ')}`);
        // Each toast adds two entries, the second of which is empty if there is no header.
        this.notices.push(message, header);
      },
      clearToast: () => undefined,
      showAlert: async () => undefined,
      showNotLoaded: () => undefined,
      presentYesNoAlert: (title: string, text: string) =>
        new Promise<boolean>((resolve) => {
          this.tell(`question: ${title}`);
          // The app waits until this is called. If the app ends first, the promise stays pending,
          // and the code behind it never continues.
          const answer = (isYes: boolean) => {
            this.question = undefined;
            resolve(isYes);
          };
          this.question = { text, answer };
        }),
      /** Pays through the phone's payment sheet instead of opening the card form. */
      openModal: () => {
        const stripe = TestBed.inject(StripeService);
        return stripe.payWithPaymentSheet({ paymentIntentClientSecret: stripe.paymentIntent()!.client_secret });
      },
    };
  }
}
