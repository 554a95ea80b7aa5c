import { Component } from '@angular/core';

/** A drawing of a payment card with a lock. */
@Component({
  selector: 'card-emblem',
  template: `
    <svg viewBox="0 0 112 84" width="112" height="84" aria-hidden="true">
      <rect class="card" x="4" y="4" width="92" height="60" rx="10" />
      <path class="stripe" d="M4 18h92v11H4z" />
      <path class="line" d="M16 49h24m8 0h12" />
      <circle class="seal" cx="88" cy="60" r="20" />
      <path class="lock" d="M82 58v-4a6 6 0 0 1 12 0v4" />
      <rect class="body" x="79" y="58" width="18" height="13" rx="3" />
    </svg>
  `,
  styles: `
    :host {
      display: block;
      line-height: 0;
    }

    .card {
      fill: var(--ion-background-color);
      stroke: var(--ion-color-primary);
      stroke-width: 3;
    }

    .stripe,
    .body {
      fill: var(--ion-color-primary);
    }

    .line,
    .lock {
      fill: none;
      stroke: var(--ion-color-primary);
      stroke-width: 3;
      stroke-linecap: round;
    }

    .seal {
      fill: var(--ion-color-success);
    }

    .lock {
      stroke: #fff;
    }

    .body {
      fill: #fff;
    }
  `,
})
export class CardEmblem {}
