import { Component, input, output } from '@angular/core';

/** What the user has picked, in a row that opens the picker. */
@Component({
  selector: 'picked-value',
  template: `
    <button type="button" class="row" [disabled]="disabled()" (click)="open.emit()">
      <h2>{{ title() }}</h2>
      <p>{{ value() }}</p>
      <b>{{ action() }}</b>
    </button>
  `,
  styleUrl: './form.scss',
})
export class PickedValue {
  readonly title = input.required<string>();
  readonly value = input<string | null>();
  readonly action = input.required<string>();
  readonly disabled = input(false);

  readonly open = output();
}
