import { Directive, inject } from '@angular/core';
import { TapticService } from 'app/core/taptic.service';

/** Gives light haptic feedback on every tap. */
@Directive({ selector: '[tapticClick]', host: { '(click)': 'taptic.selection()' } })
export class TapticClickDirective {
  protected readonly taptic = inject(TapticService);
}
