import { Directive, inject, input } from '@angular/core';
import { UtilsService } from 'app/core/utils/utils.service';

/** Opens an address in the in-app browser; the tap doesn't reach the elements around. */
@Directive({ selector: '[browserModelLink]', host: { '(click)': 'open($event)' } })
export class BrowserModelLinkDirective {
  private readonly utils = inject(UtilsService);

  readonly browserModelLink = input.required<string>();

  protected open(click: Event): void {
    click.stopPropagation();
    void this.utils.openBrowser(this.browserModelLink());
  }
}
