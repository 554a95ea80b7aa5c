import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { TranslatePipe } from 'app/core/language/translate.pipe';
import type { FilterOption } from './filter-options';

/** The number of options that are visible at first. */
const few = 12;

/** A section of the filter modal: a title with a control, or with a button for each option. */
@Component({
  selector: 'filter-section',
  imports: [TranslatePipe],
  template: `
    <section role="group" [attr.aria-label]="title()">
      <h2>{{ title() }}</h2>
      <ng-content />
      @for (option of shown(); track option.value) {
        <button type="button" [attr.aria-pressed]="isChosen(option)" (click)="choose.emit(option.value)">
          {{ option.label }}
        </button>
      }
      @if (shown().length < options().length) {
        <button type="button" class="more" (click)="showAll.set(true)">{{ 'COMMON.showMore' | translate }}</button>
      }
    </section>
  `,
  styleUrl: './filter-section.component.scss',
})
export class FilterSection<Value extends string> {
  readonly title = input.required<string>();
  readonly options = input<FilterOption<Value>[]>([]);
  readonly chosen = input<Value | Value[] | null>();

  readonly choose = output<Value>();

  /**
   * Whether all options are visible, either on request or because a chosen option would be hidden. Stays true if the
   * user deselects that option.
   */
  protected readonly showAll = linkedSignal<boolean, boolean>({
    source: () =>
      this.options()
        .slice(few)
        .some((option) => this.isChosen(option)),
    computation: (needed, before) => needed || !!before?.value,
  });
  protected readonly shown = computed(() => (this.showAll() ? this.options() : this.options().slice(0, few)));

  protected isChosen({ value }: FilterOption<Value>): boolean {
    return [this.chosen()].flat().includes(value);
  }
}
