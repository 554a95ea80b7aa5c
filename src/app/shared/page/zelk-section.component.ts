import { Component, TemplateRef, booleanAttribute, computed, contentChild, input, output, signal } from '@angular/core';
import { IntersectionObserverDirective } from '../directives/intersection-observer.directive';
import type { VisibilityState } from '../directives/observe-intersection';
import { SharedModule } from '../shared.module';
import { holdPlaceOf } from './hold-place';

/**
 * A titled section of a long page. Its content is created when the section first comes into view, so it has to be a
 * template:
 * `<zelk-section title="Nearby" (onSectionVisible)="search()"><ng-template> ... </ng-template></zelk-section>`
 */
@Component({
  selector: 'zelk-section',
  imports: [SharedModule, IntersectionObserverDirective],
  templateUrl: './zelk-section.component.html',
  styleUrl: './zelk-section.component.scss',
  host: { '[attr.title]': 'null' }, // removes the attribute, which browsers would show as a tooltip
})
export class ZelkSectionComponent {
  readonly title = input<string | null>();
  /** Whether the content has the same side margins as the title. */
  readonly padding = input(false, { transform: booleanAttribute });
  readonly seeAllBtn = input(false, { transform: booleanAttribute });
  readonly seeAllText = input<string>();
  readonly seeAllTextColor = input<string>();
  /** Milliseconds that the section has to stay in view before it counts as seen. */
  readonly debounce = input(0);
  readonly bgLight = input(false, { transform: booleanAttribute });
  /** Classes of the section. `pt-0` leaves no room above, `py-0` neither above nor below. */
  readonly classes = input<Record<string, boolean>>({});
  /** The direction from which the content appears, or only a fade. */
  readonly direction = input<'up' | 'right' | 'fade'>('up');
  readonly animate = input(true, { transform: booleanAttribute });

  readonly onSeeAll = output();
  readonly onSectionVisible = output();

  protected readonly body = contentChild.required(TemplateRef);
  protected readonly seen = signal(false);
  protected readonly hasFocus = signal(false);
  /**
   * Whether the section itself can get the keyboard focus. Focusing the section creates its content. The next Tab key
   * then leads into the content.
   */
  protected readonly takesFocus = computed(() => !this.seen() || this.hasFocus());

  constructor() {
    // The section's height changes when its content is created. If it has appeared above the visible part of the page,
    // this happens when the user scrolls up.
    holdPlaceOf(this.seen);
  }

  protected showBody(state: VisibilityState): void {
    if (state !== 'Visible' || this.seen()) return;
    this.seen.set(true);
    this.onSectionVisible.emit();
  }
}
