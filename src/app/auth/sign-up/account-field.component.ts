import { Component, afterNextRender, booleanAttribute, computed, input, viewChild } from '@angular/core';
import { type Field, FormField } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { SharedModule } from 'app/shared/shared.module';

/** A field in the forms of the sign-in sheet. Its error message has reserved space below it. */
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
  /** Whether errors are shown only after the user has typed and left the field. Otherwise one of the two is enough. */
  readonly patient = input(false, { transform: booleanAttribute });

  private readonly input = viewChild.required(IonInput);

  protected readonly problem = computed(() => {
    const field = this.field()();
    const isDue = this.patient() ? field.touched() && field.dirty() : field.touched() || field.dirty();
    return isDue ? field.errors()[0]?.message : undefined;
  });

  constructor() {
    // The form sets an empty pattern, which no input matches: screen readers would call every input invalid.
    afterNextRender(() => (this.input().pattern = undefined));
  }
}
