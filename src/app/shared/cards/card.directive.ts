import type { CdkVirtualForOfContext } from '@angular/cdk/scrolling';
import { Directive, TemplateRef, inject, input } from '@angular/core';

/** The template for each card of a `card-list`: `<place-card *card="let place of list.items()" />`. */
@Directive({ selector: '[card]' })
export class CardDirective<T> {
  readonly cardOf = input.required<T[]>();
  readonly template = inject<TemplateRef<CdkVirtualForOfContext<T>>>(TemplateRef);

  static ngTemplateContextGuard<T>(_card: CardDirective<T>, context: unknown): context is CdkVirtualForOfContext<T> {
    return !!context;
  }
}
