// Simulates the form of the card-linking provider. Like the real form, it reads its settings from the attributes of
// its script element and never passes on the full card number.
{
  // The element must exist before this script runs. Its `data-` attributes arrive in camel case,
  // so `data-company-name` is read as `companyName`.
  const settings = document.getElementById('fidel-form').dataset;
  // Read at once, because `currentScript` is null later, when event handlers run. Without
  // "/form.js", the script's address is the one to which `link` posts the card.
  const provider = document.currentScript.src.replace('/form.js', '');
  let overlay;

  globalThis.Fidel = {
    openForm() {
      // A second call while the form is open does nothing. After closing, a new form is built, so
      // its fields start empty.
      if (!overlay?.open) overlay = showForm();
    },
    closeForm: () => overlay?.close(),
  };

  // Names in this markup tie it to the code: `data-text` names a setting, and the input names
  // "number" and "expiry" are keys of `fields`. `novalidate` turns off the browser's own messages,
  // so that the `small` texts can take their place.
  const page = `
    <style>
      :host { all: initial; color-scheme: light; box-sizing: border-box; width: 100%; max-width: 27rem; height: 100%; overflow: auto; background: var(--background); color: var(--text); font: 1rem/1.45 system-ui, sans-serif; }
      * { box-sizing: border-box; }
      form { display: grid; gap: 1.25rem; padding: calc(1rem + env(safe-area-inset-top)) 1.5rem calc(1.5rem + env(safe-area-inset-bottom)); }
      header { display: flex; align-items: center; justify-content: space-between; }
      img { width: 2.75rem; height: 2.75rem; border-radius: .75rem; }
      h1 { outline: 0; margin: 0 0 .25rem; color: var(--title); font-size: 1.625rem; line-height: 1.2; letter-spacing: -.02em; }
      p { margin: 0; color: var(--subtitle); opacity: .75; }
      label { display: grid; gap: .375rem; font-weight: 600; }
      input { accent-color: var(--button); font: inherit; font-weight: 400; }
      input:not([type]) { width: 100%; min-width: 0; padding: .8rem .9rem; border: 1px solid color-mix(in srgb, var(--text) 45%, var(--background)); border-radius: .75rem; background: none; color: inherit; font-size: 1.0625rem; font-variant-numeric: tabular-nums; }
      input::placeholder { color: var(--text); opacity: .55; }
      :is(a, button, input):focus-visible { outline: 2px solid var(--text); outline-offset: 2px; }
      small { display: none; color: var(--wrong); font-size: .875rem; font-weight: 400; }
      :user-invalid:not([type]) { border-color: var(--wrong); }
      :user-invalid ~ small { display: block; }
      .consent { grid-template-columns: auto 1fr; gap: .375rem .75rem; font-size: .875rem; font-weight: 400; }
      .consent input { width: 1.375rem; height: 1.375rem; margin: 0; }
      .consent small { grid-column: 2; }
      button { border: 0; font: inherit; cursor: pointer; }
      header button { width: 2.75rem; height: 2.75rem; margin-right: -.75rem; background: none; color: inherit; font-size: 1.25rem; }
      .link { min-height: 3.25rem; padding: .5rem 1rem; border-radius: 2rem; background: var(--button); color: var(--button-title); font-weight: 600; }
      .link:disabled { opacity: .5; }
      footer { font-size: .8125rem; text-align: center; }
      a { color: inherit; }
    </style>
    <form novalidate>
      <header><img alt=""><button type="button" aria-label="Close">✕</button></header>
      <div><h1 tabindex="-1" data-text="title"></h1><p data-text="subtitle"></p></div>
      <label>Card number
        <input name="number" placeholder="1234 5678 9012 3456" autocomplete="cc-number" inputmode="numeric" required>
        <small>Type the whole number of a Visa, Mastercard or American Express card.</small>
      </label>
      <label>Expiry date
        <input name="expiry" placeholder="MM / YY" autocomplete="cc-exp" inputmode="numeric" required>
        <small>Type the month and the year up to which your card is valid.</small>
      </label>
      <label class="consent">
        <input name="consent" type="checkbox" required>
        <span><span data-text="companyName"></span> may learn what I pay with this card at places that take part. I can end this at any time by <span data-text="deleteInstructions"></span></span>
        <small>Your card can’t be linked without this.</small>
      </label>
      <button class="link" data-text="buttonTitle"></button>
      <footer>Your card number stays with us. <a target="_blank" rel="noopener">Privacy policy</a></footer>
    </form>`;

  function showForm() {
    const dialog = document.createElement('dialog');
    dialog.className = 'fidel-overlay';
    dialog.innerHTML = `
      <style>
        .fidel-overlay[open] { display: grid; justify-items: center; box-sizing: border-box; width: 100%; max-width: none; height: 100%; max-height: none; margin: 0; padding: 0; border: 0; outline: 0; background: #0009; }
      </style>
      <div class="fidel-container"></div>`;
    const container = dialog.querySelector('.fidel-container');
    // The shadow root keeps the styles of the page away from the form, and general rules such as
    // `*` or `button` in the form away from the page.
    const root = container.attachShadow({ mode: 'open' });
    root.innerHTML = page;
    // `textContent` shows a setting as plain text, even if it contains markup.
    for (const place of root.querySelectorAll('[data-text]')) place.textContent = settings[place.dataset.text];
    root.querySelector('img').src = settings.logo;
    root.querySelector('a').href = settings.privacyUrl;
    root.querySelector('header button').onclick = () => dialog.close();
    // Set on the host element, these variables are inherited by the form inside. `all: initial`
    // does not reset custom properties.
    Object.entries(colours()).forEach(([name, value]) => container.style.setProperty(name, value));
    takeCard(root.querySelector('form'));

    dialog.ariaLabel = settings.title;
    // Runs for the close button, `closeForm` and the Escape key alike, so a closed dialog does not
    // stay in the document.
    dialog.onclose = () => dialog.remove();
    // Must come before `showModal`, which throws for a dialog outside the document.
    document.body.append(dialog);
    dialog.showModal();
    // Focus the title, not a field: the keyboard would cover the explanation.
    root.querySelector('h1').focus();
    return dialog;
  }

  const colours = () => ({
    '--background': settings.backgroundColor,
    '--text': settings.termsColor,
    '--title': settings.titleColor,
    '--subtitle': settings.subtitleColor,
    '--button': settings.buttonColor,
    '--button-title': settings.buttonTitleColor,
    '--wrong': `color-mix(in srgb, #e0001b 80%, ${settings.termsColor})`,
  });

  function takeCard(form) {
    const { number, expiry } = form.elements;
    const button = form.querySelector('.link');

    for (const input of [number, expiry]) {
      const { tidy, isRight } = fields[input.name];
      // Any text marks the field as invalid. "Wrong" itself is not displayed, since the form shows
      // its own explanation.
      const check = () => input.setCustomValidity(isRight(digitsOf(input)) ? '' : 'Wrong');
      input.oninput = () => {
        // Format only while the user types at the end, since formatting moves the cursor there.
        if (input.selectionEnd === input.value.length) input.value = tidy(digitsOf(input));
        check();
        // Moves on as soon as the card number is complete.
        if (input === number && input.validity.valid) expiry.focus();
      };
      // Catches up on the formatting that was skipped while the user typed in the middle.
      input.onchange = () => (input.value = tidy(digitsOf(input)));
      check();
    }

    form.onsubmit = async (event) => {
      event.preventDefault();
      // Finds the first invalid field in the order of the form, the consent included.
      const wrong = form.querySelector('input:invalid');
      if (wrong) return wrong.focus();
      // Prevents a second request while the first is under way.
      button.disabled = true;
      const { error, card } = await link(digitsOf(number), digitsOf(expiry));
      button.disabled = false;
      // The setting holds the name of a global function. After a lost connection it gets an error
      // and no card.
      globalThis[settings.callback](error, card);
    };
  }

  const digitsOf = ({ value }) => value.replace(/\D/g, '');

  const fields = {
    number: {
      // The lookahead adds a space only if another digit follows: "12345" becomes "1234 5", but
      // "1234" stays. A space at the end would come back each time the user deleted it.
      tidy: (digits) => digits.slice(0, 16).replace(/\d{4}(?=\d)/g, '$& '),
      // Accepts 16 digits that start with 2, 4 or 5, or 15 digits that start with 34 or 37. No
      // check digit is calculated.
      isRight: (digits) => /^([245]\d{15}|3[47]\d{13})$/.test(digits),
    },
    expiry: {
      // A first digit from 2 to 9 can only be a whole month, so "7" becomes "07". "0728" then
      // becomes "07 / 28".
      tidy: (digits) =>
        digits
          .replace(/^[2-9]/, '0$&')
          .slice(0, 4)
          .replace(/^\d\d(?=\d)/, '$& / '),
      // `Date` counts months from 0, so month 7 means August. "0728" gives 1 August 2028, which
      // keeps the card valid through the end of July. December rolls over into January of the next
      // year.
      isRight: (digits) =>
        /^(0[1-9]|1[0-2])\d\d$/.test(digits) && new Date(yearOf(digits), monthOf(digits)) > new Date(),
    },
  };
  const monthOf = (expiry) => Number(expiry.slice(0, 2));
  const yearOf = (expiry) => 2000 + Number(expiry.slice(2));

  // Reports failure through its result instead of throwing, so the submit handler always gets to
  // enable the button again. The scheme follows from the first digit. Mastercard is the fallback
  // for 2 and 5, which relies on the earlier check of the number.
  async function link(number, expiry) {
    const card = {
      scheme: { 3: 'amex', 4: 'visa' }[number[0]] ?? 'mastercard',
      firstNumbers: number.slice(0, 6),
      lastNumbers: number.slice(-4),
      expMonth: monthOf(expiry),
      expYear: yearOf(expiry),
      countryCode: settings.countryCode,
      programId: settings.programId,
    };
    // The setting names a global variable that is read only now, so the page can fill it after
    // this script has loaded.
    const body = JSON.stringify({ card, owner: globalThis[settings.metadata] });
    try {
      // The inner `await` and the `return await` keep both steps inside the `try`. A reply that is
      // not JSON therefore ends in the same error as a lost connection.
      return await (await fetch(provider, { method: 'POST', body })).json();
    } catch {
      return { error: { message: 'The connection to the card-linking service was lost.' } };
    }
  }
}
