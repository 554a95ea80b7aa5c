import {
  Component,
  type ElementRef,
  Injector,
  afterNextRender,
  computed,
  inject,
  input,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { isMotionReduced } from '../reduced-motion';
import { SharedModule } from '../shared.module';

/**
 * A long text that is shortened until the user taps it: `<read-more [content]="venue.description" [limit]="200" />`.
 */
@Component({
  selector: 'read-more',
  imports: [SharedModule],
  template: `
    <p #text [class]="textClass()">{{ collapsed() ? (content() | truncate: [limit()]) : content() }}</p>
    @if (isLong()) {
      <button type="button" [attr.aria-expanded]="!collapsed()">
        {{ (collapsed() ? 'COMMON.readMore' : 'COMMON.readLess') | translate }}
      </button>
    }
  `,
  styleUrl: './read-more.component.scss',
  host: { '(click)': 'toggle()' },
})
export class ReadMoreComponent {
  private readonly injector = inject(Injector);
  private readonly text = viewChild.required<ElementRef<HTMLElement>>('text');

  readonly content = input<string | null>();
  readonly limit = input(100);
  readonly textClass = input<string>();

  protected readonly isLong = computed(() => (this.content() ?? '').length > this.limit());
  /**
   * Whether only the beginning of the text is visible. If a longer text replaces one that is shown in full, it is
   * shown in full, too.
   */
  protected readonly collapsed = linkedSignal<boolean, boolean>({
    source: this.isLong,
    computation: (isLong, before) => isLong && (before?.value ?? true),
  });

  protected toggle(): void {
    if (!this.isLong()) return;
    const text = this.text().nativeElement;
    const before = text.offsetHeight;
    this.collapsed.update((collapsed) => !collapsed);
    afterNextRender(() => changeHeight(text, before), { injector: this.injector });
  }
}

function changeHeight(element: HTMLElement, before: number): void {
  if (isMotionReduced()) return;
  element.animate({ height: [`${before}px`, `${element.offsetHeight}px`] }, { duration: 150 });
}
