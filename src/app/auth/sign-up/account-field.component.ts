import { Component, afterNextRender, booleanAttribute, computed, input, viewChild } from '@angular/core';
import { type Field, FormField } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { SharedModule } from 'app/shared/shared.module';

/**
 * An input field in the forms of the sign-in sheet. The space for its error message is always reserved below the
 * field.
 */
@Component({
  selector: 'account-field',
  imports: [SharedModule, FormField],
  template: `
    <ion-input
      labelPlacement="stacked"
      [label]="label()"
      [type]="type()"
      [inputmode]="inputmode()"
      [placeholder]="placeholder()"
      [autocomplete]="autocomplete()"
      [clearOnEdit]="clearOnEdit()"
      [clearInput]="clearInput()"
      [formField]="field()"
    />
    <p role="alert" [class.hint]="!problem()">{{ problem() ?? hint() | translate }}</p>
  `,
  styleUrls: ['../../shared/field.scss', './account-field.component.scss'],
})
export class AccountField {
  readonly field = input.required<Field<string>>();
  readonly label = input.required<string>();
  readonly type = input<'text' | 'email' | 'password'>('text');
  readonly inputmode = input<'numeric'>();
  readonly placeholder = input<string>();
  readonly autocomplete = input.required<'email' | 'new-password' | 'current-password' | 'one-time-code'>();
  readonly clearOnEdit = input(false, { transform: booleanAttribute });
  readonly clearInput = input(false, { transform: booleanAttribute });
  /** The translation key of a hint that is shown while there is no error. */
  readonly hint = input('');
  /**
   * Whether an error is shown only after the user has both typed in the field and left it. By default, typing or
   * leaving the field is enough.
   */
  readonly patient = input(false, { transform: booleanAttribute });

  private readonly input = viewChild.required(IonInput);

  protected readonly problem = computed(() => {
    const field = this.field()();
    const isDue = this.patient() ? field.touched() && field.dirty() : field.touched() || field.dirty();
    return isDue ? field.errors()[0]?.message : undefined;
  });

  constructor() {
    // Remove the empty pattern that the form sets. No input matches it, so screen readers would call every input
    // invalid.
    afterNextRender(() => (this.input().pattern = undefined));
  }
}
