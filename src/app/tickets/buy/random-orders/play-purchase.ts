/*
 * Plays one purchase from start to end under fake timers, which the caller has to install
 * beforehand. The app starts, the buyer acts amid random failures, things get three quiet minutes
 * to settle, and then the orders are compared with what the buyer wanted, read and was counted
 * for. The first problem ends the acting and is the one returned. The teardown runs in either
 * case, so that the next seed starts afresh.
 */
import { cardPayment } from 'app/core/device/card-payment';
import { preferences } from 'app/core/device/preferences';
import { simulateClient } from 'app/tickets/payment/simulated-client';
import { vi } from 'vitest';
import { Buyer } from './buyer';
import { Decisions } from './decisions';
import { Outside } from './outside';
import { Phone } from './phone';

const second = 1000;
const minute = 60 * second;
/** How long the simulation causes failures. After that, the connection is good, and the buyer stays in the app. */
const troubleMs = 4 * minute;

export type Purchase = Awaited<ReturnType<typeof playPurchase>>;

/** Simulates a purchase. Returns its log and, if something went wrong, the problem. */
export async function playPurchase(seed: number, harmless?: ReadonlySet<string>) {
  const decisions = new Decisions(seed, harmless);
  const start = Date.now();
  const story: string[] = [];
  // Puts the simulated seconds in front: news after 12,345 ms starts with "  12.3 s".
  const tell = (news: string) => story.push(`${((Date.now() - start) / second).toFixed(1).padStart(6)} s  ${news}`);
  const outside = new Outside(decisions, tell);
  const phone = new Phone(outside, decisions, tell);
  const buyer = new Buyer(phone, outside, decisions, tell);
  vi.spyOn(document, 'hidden', 'get').mockImplementation(() => phone.isHidden);
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(cardPayment, 'sheet').mockImplementation(outside.sheet);
  simulateClient(outside.provider);

  let problem: string | undefined;
  // Keeps the first problem only, since later ones may just follow from it.
  const fail = (error: unknown) => (problem ??= error instanceof Error ? error.message : String(error));
  // Catches failures of calls that nobody awaits, such as `goOn` in `Phone`.
  process.on('unhandledRejection', fail);
  try {
    phone.startApp();
    await live();
    await settle();
    await check();
  } catch (error) {
    fail(error);
  }
  process.off('unhandledRejection', fail);
  await phone.endApp();
  // `endApp` puts the saved data back, so it has to be cleared after that, or the next buyer would
  // inherit it.
  localStorage.clear();
  vi.restoreAllMocks();
  return { problem, story, taken: decisions.taken };

  /** Lets the buyer act until the simulation causes no more failures and the buyer has the wanted seats. */
  async function live(): Promise<void> {
    let [lineIsBackAt, returnsAt] = [0, 0];
    for (let count = 1; !problem && !(decisions.isCalm && buyer.isContent); count++) {
      if (Date.now() - start > 4 * troubleMs) throw new Error('the buyer gets no further');
      // The step number makes the names of the decisions unique within a run, so a repetition can
      // leave out single ones.
      const step = `step ${count}`;
      const isOffline = decisions.pick(`${step}: the line goes`, 0.04, 0, 5, 15, 40);
      if (isOffline) lineIsBackAt = Date.now() + isOffline * second;
      const isAway = decisions.pick(`${step}: leaves the app`, 0.06, 0, 3, 20, 60);
      if (isAway) returnsAt = Date.now() + isAway * second;
      decisions.isCalm = Date.now() - start > troubleMs;
      // Calm overrules both deadlines: a buyer who leaves for 60 s shortly before the four minutes
      // are over is back at the first step after them.
      phone.setLine(!decisions.isCalm && lineIsBackAt > Date.now());
      phone.hide(!decisions.isCalm && returnsAt > Date.now());

      if (decisions.happens(`${step}: the phone ends the app`, 0.02)) {
        await phone.endApp();
        phone.startApp();
      } else if (decisions.happens(`${step}: closes the form`, 0.05)) {
        // The close isn't awaited, so the next tap can hit a form that is still closing.
        buyer.close();
        if (decisions.happens(`${step}: taps on`, 0.5)) buyer.act(step);
      } else {
        buyer.act(step);
      }
      await pass(decisions.pick(`${step}: pause`, 0.5, 1, 0.1, 0.3, 3, 8) * second);
    }
  }

  async function settle(): Promise<void> {
    // 36 pauses of 5 s make three minutes. The short pauses let the buyer look, and a stuck form
    // be noticed, in between.
    for (let pause = 0; pause < 36; pause++) await pass(5 * second);
  }

  async function pass(time: number): Promise<void> {
    await vi.advanceTimersByTimeAsync(time);
    phone.form?.fixture.detectChanges();
    // Wait for parts of the app that are loaded on demand. Loading them takes real time, which the fake timers don't
    // wait for.
    if (phone.form?.modal.querySelector('ion-spinner, .making')) await vi.dynamicImportSettled();
    // The buyer looks only after `detectChanges`, when the form shows the current state.
    buyer.look();
    if ((await phone.busyFor()) > minute) throw new Error('a form stays busy for a minute');
  }

  async function check(): Promise<void> {
    const orders = outside.orders();
    const { wanted, ticketsRead, paidAgain } = buyer;
    // Orders that the buyer knowingly paid for again are allowed but not required: with two wanted
    // seats and one such order, two or three orders pass, and four fail.
    const unwanted = orders.filter(({ id }) => paidAgain.has(id)).length;
    if (orders.length < wanted || orders.length > wanted + unwanted) fail(`wants ${wanted}, gets ${orders.length}`);
    if (ticketsRead !== orders.length) fail(`gets ${orders.length}, reads of ${ticketsRead}`);
    if (phone.purchases !== orders.length) fail(`gets ${orders.length}, counted are ${phone.purchases}`);
    // Once all is settled, no saved key may still contain the id of an order.
    const left = (await preferences.keys()).filter((key) => orders.some(({ id }) => key.includes(id)));
    if (!phone.going.has('jazz') || left.length) fail('the event is not among those of the buyer');
  }
}
