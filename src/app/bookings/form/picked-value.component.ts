import { Component, input, output } from '@angular/core';

/** A picked value, such as the date, in a row that opens its picker. */
@Component({
  selector: 'picked-value',
  template: `
    <button type="button" class="row" [disabled]="disabled()" (click)="open.emit()">
      <span>
        <span class="question">{{ title() }}</span>
        <span class="answer">{{ value() }}</span>
      </span>
      <b>{{ action() }}</b>
    </button>
  `,
  styleUrl: './picked-value.component.scss',
})
export class PickedValue {
  readonly title = input.required<string>();
  readonly value = input<string | null>();
  readonly action = input.required<string>();
  readonly disabled = input(false);

  readonly open = output();
}
