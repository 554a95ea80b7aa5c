// Simulates the script of the payment provider. Like the real script, it draws the card fields itself, where the app
// can't read them. Their text is dark unless the app sets other colours.
{
  // The browser sets currentScript only while the script first runs, so the address has to be read
  // here and not in a later callback. A script at '/payments/client.js' gives '/payments', the
  // address for all requests below.
  const payments = document.currentScript.src.replace('/client.js', '');

  globalThis.Stripe = () => ({
    elements: () => ({ create: createCardElement }),
    confirmCardPayment,
    // Sends no request: the source is the caller's data with a fixed id and status, both of which
    // the data can replace.
    createSource: async (data) => ({ source: { id: 'src_demo', status: 'pending', ...data } }),
    retrievePaymentIntent: (clientSecret) => ask(`${payments}?${new URLSearchParams({ clientSecret })}`),
  });

  // Chooses by the payment method. Without one, the payment already has its card and only the
  // owner's confirmation is due. A string is the id of a saved card. Otherwise the method holds a
  // card element, whose fields are read here, and an error in them is returned before anything is
  // sent.
  async function confirmCardPayment(clientSecret, { payment_method: method } = {}) {
    if (!method) return authenticate(clientSecret);
    if (typeof method === 'string') return pay({ clientSecret, paymentMethod: method });
    const { card, error } = method.card.read();
    return error ? { error } : pay({ clientSecret, card });
  }

  /** Asks the card's owner to confirm the payment, as a bank does. */
  async function authenticate(clientSecret) {
    const { paymentIntent, error } = await ask(`${payments}?${new URLSearchParams({ clientSecret })}`);
    // Only a payment that waits for its owner opens the dialog. Any other state, or a failed
    // request, goes back to the caller as it is.
    if (paymentIntent?.status !== 'requires_action') return { paymentIntent, error };
    return pay({ clientSecret, isOwner: await isItYou(paymentIntent) });
  }

  const pay = (payment) => ask(payments, { method: 'POST', body: JSON.stringify(payment) });

  // Reports a lost connection as an error object, so callers check the result and need no catch of
  // their own. The HTTP status isn't looked at: an error body from the server is returned like any
  // other answer.
  async function ask(address, request) {
    try {
      // The outer await keeps a failure while reading the JSON inside this try. Without it, the
      // rejection would reach the caller.
      return await (await fetch(address, request)).json();
    } catch {
      return { error: { type: 'api_connection_error', message: 'The connection to the payment service was lost.' } };
    }
  }

  function isItYou({ amount, currency = 'GBP' }) {
    // The amount is in hundredths: 1110 in GBP is shown as £11.10.
    const sum = new Intl.NumberFormat('en', { style: 'currency', currency }).format(amount / 100);
    const frame = document.createElement('div');
    frame.attachShadow({ mode: 'open' }).innerHTML = `
      <style>
        dialog { box-sizing: border-box; color-scheme: light dark; width: 18rem; padding: 1.5rem; border: 0; border-radius: 1rem; text-align: center; font: 1rem/1.4 system-ui, sans-serif; }
        dialog::backdrop { background: #000a; }
        h2 { margin: 0; font-size: 1.25rem; }
        p { margin: .5rem 0 1.25rem; }
        form { display: grid; gap: .5rem; }
        button { padding: .75rem; border: 1px solid #8888; border-radius: .5rem; background: none; color: inherit; font: inherit; }
        button[value=yes] { border-color: #2563eb; background: #2563eb; color: #fff; }
      </style>
      <dialog aria-labelledby="question">
        <h2 id="question">Is it you?</h2>
        <p>Your bank asks whether you are paying ${sum}.</p>
        <form method="dialog"><button value="yes">Yes, it’s me</button><button value="no">No</button></form>
      </dialog>`;
    document.body.append(frame);
    const dialog = frame.shadowRoot.querySelector('dialog');
    dialog.showModal();
    return new Promise((resolve) => {
      // Runs for both buttons and also when the dialog is closed with Escape. Only the button with
      // the value 'yes' confirms, so Escape counts as a refusal.
      dialog.onclose = () => {
        frame.remove();
        resolve(dialog.returnValue === 'yes');
      };
    });
  }

  function createCardElement(_kind, options = {}) {
    const frame = document.createElement('div');
    const root = frame.attachShadow({ mode: 'open' });
    root.innerHTML = `
      <style>
        :host, span { display: flex; gap: .25rem .75rem; }
        :host { flex-wrap: wrap; }
        span { flex: 1 1 7.25rem; min-width: 0; }
        input { flex: 1 1 2.5rem; min-width: 0; padding: 0; border: 0; outline: 0; background: none; color: var(--color); font: var(--size)/1.5 var(--family); }
        [name=number] { flex-basis: 11.5rem; }
        [name=expiry] { flex-basis: 3.75rem; }
        input::placeholder { color: var(--placeholder); opacity: 1; }
        input[aria-invalid=true] { color: var(--invalid); }
      </style>
      <input name="number" aria-label="Card number" placeholder="Card number" autocomplete="cc-number" inputmode="numeric">
      <span>
        <input name="expiry" aria-label="Expiry date" placeholder="MM / YY" autocomplete="cc-exp" inputmode="numeric">
        <input name="code" aria-label="Security code" placeholder="CVC" autocomplete="cc-csc" inputmode="numeric">
      </span>`;
    const inputs = [...root.querySelectorAll('input')];
    // Keeps the order number, expiry, code, which errorsIn also uses. That is why one index fits
    // the inputs, the digits and the errors.
    const digits = () => inputs.map(({ value }) => value.replace(/\D/g, ''));
    const listeners = {};

    /** Changes the given options and keeps all others. */
    function update(changes) {
      // Merges one level deep: a new style replaces the whole previous style, and colours it
      // leaves out fall back to the defaults below.
      options = { ...options, ...changes };
      const { style: { base = {}, invalid = {} } = {}, disabled = false } = options;
      const values = {
        '--color': base.color ?? '#1a1a1a',
        '--family': base.fontFamily ?? 'system-ui, sans-serif',
        '--size': base.fontSize ?? '1rem',
        '--placeholder': base['::placeholder']?.color ?? '#757575',
        '--invalid': invalid.color ?? '#eb1c26',
      };
      // Custom properties set on the host element are inherited into the shadow root, where the
      // style sheet reads them.
      Object.entries(values).forEach(([name, value]) => frame.style.setProperty(name, value));
      inputs.forEach((input) => (input.disabled = disabled));
    }

    inputs.forEach((input, index) => {
      input.oninput = () => {
        const tidy = tidied[input.name](digits()[index]);
        // Assigning a value can move the cursor to the end, so the field is only written when
        // tidying changes something.
        if (input.value !== tidy) input.value = tidy;
        const errors = errorsIn(digits());
        // An incomplete field is normal during typing, so the app hears only of an expiry date
        // that can't be valid. Incomplete fields merely keep 'complete' false.
        const wrong = errors.find((error) => error?.code === 'invalid_expiry');
        input.setAttribute('aria-invalid', Boolean(wrong && wrong === errors[index]));
        // Moves on as soon as a field is valid, for example from number to expiry after the 16th
        // digit. The last field has no successor.
        if (!errors[index]) inputs[index + 1]?.focus();
        listeners.change?.({ complete: !errors.some(Boolean), error: wrong });
      };
    });
    update();

    return {
      mount(place) {
        place.replaceChildren(frame);
        // Waits until the current code has finished, so a 'ready' listener added right after
        // mount() is still called.
        queueMicrotask(() => listeners.ready?.());
      },
      destroy: () => frame.remove(),
      update,
      // Keeps one listener for each event; a second one replaces the first.
      on: (event, listener) => void (listeners[event] = listener),
      /** Returns the entered card, or the first error. Only this script calls it, never the app. */
      read() {
        const [number, expiry] = digits();
        const error = errorsIn(digits()).find(Boolean);
        const [exp_month, exp_year] = [Number(expiry.slice(0, 2)), 2000 + Number(expiry.slice(2))];
        // Passes on the brand, the last four digits and the expiry date. The full number and the
        // security code stay in the fields.
        return error ? { error } : { card: { brand: brandOf(number), last4: number.slice(-4), exp_month, exp_year } };
      },
    };
  }

  const tidied = {
    // Puts a space after four digits only if another digit follows: '42424' becomes '4242 4'. A
    // space at the end would come back each time the user deletes it.
    number: (digits) => digits.slice(0, 16).replace(/(\d{4})(?=\d)/g, '$1 '),
    // A first digit from 2 to 9 can only be a whole month, so '5' becomes '05'. Then '1230'
    // becomes '12 / 30', while '12' stays without a slash until a third digit follows.
    expiry: (digits) =>
      digits
        .replace(/^[2-9]/, '0$&')
        .slice(0, 4)
        .replace(/^(\d\d)(?=\d)/, '$1 / '),
    code: (digits) => digits.slice(0, 4),
  };

  /** Returns an error for each field, or undefined for a valid field. */
  function errorsIn([number, expiry, code]) {
    const [month, year] = [Number(expiry.slice(0, 2)), 2000 + Number(expiry.slice(2))];
    // Date counts months from 0, so the month as printed on the card gives the first day of the
    // following month. A card for 12 / 30 is therefore valid until the end of December.
    const isExpired = month > 12 || new Date(year, month) <= new Date();
    // The length of the expiry date is checked first, since a missing year would be read as 2000
    // and reported as expired.
    return [
      number.length < (brandOf(number) === 'amex' ? 15 : 16) && [
        'incomplete_number',
        'Your card number is incomplete.',
      ],
      expiry.length < 4
        ? ['incomplete_expiry', 'Your card’s expiration date is incomplete.']
        : isExpired && ['invalid_expiry', 'Your card’s expiration date is in the past.'],
      code.length < 3 && ['incomplete_cvc', 'Your card’s security code is incomplete.'],
    ].map((problem) => (problem ? { type: 'validation_error', code: problem[0], message: problem[1] } : undefined));
  }

  // Goes by the first digit alone. An empty number has none and gives 'unknown', for which
  // errorsIn expects 16 digits.
  const brandOf = (number) => ({ 2: 'mastercard', 3: 'amex', 4: 'visa', 5: 'mastercard' })[number[0]] ?? 'unknown';
}
