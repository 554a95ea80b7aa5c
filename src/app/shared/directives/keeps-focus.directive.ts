import { Directive, ElementRef, type OnChanges, booleanAttribute, inject, input } from '@angular/core';
import { isCovered, overlayClosed$ } from 'app/core/utils/overlay-on-top';
import { delay, take } from 'rxjs';
import { focusControl } from '../focus-line';

/**
 * Returns the focus to a control that was disabled during a request, unless the user has focused something else
 * since.
 */
@Directive({ selector: 'ion-button[disabled], ion-toggle[disabled]', host: { '(blur)': 'onBlur()' } })
export class KeepsFocusDirective implements OnChanges {
  private readonly control = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly disabled = input(false, { transform: booleanAttribute });

  private hadFocus = false;

  ngOnChanges(): void {
    if (this.disabled()) this.hadFocus = document.activeElement === this.control;
    // Ionic enables the control in the next frame, so wait until then.
    else if (this.hadFocus) requestAnimationFrame(() => this.goOn());
  }

  /**
   * If an overlay has taken the focus, returns it when the overlay closes. Ionic does that for buttons, but not for
   * toggles.
   */
  protected onBlur(): void {
    requestAnimationFrame(() => isCovered(this.control) && this.goOn());
  }

  private goOn(): void {
    if (isCovered(this.control)) overlayClosed$.pipe(take(1), delay(0)).subscribe(() => this.goOn());
    else if (document.activeElement === document.body) focusControl(this.control);
  }
}
