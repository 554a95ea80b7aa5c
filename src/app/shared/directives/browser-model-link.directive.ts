import { Directive, inject, input } from '@angular/core';
import { LinksService } from 'app/core/utils/links.service';

/** Opens an address in the in-app browser. The tap doesn't reach the surrounding elements. */
@Directive({ selector: '[browserModelLink]', host: { '(click)': 'open($event)' } })
export class BrowserModelLinkDirective {
  private readonly links = inject(LinksService);

  readonly browserModelLink = input.required<string>();

  protected open(click: Event): void {
    click.stopPropagation();
    void this.links.openBrowser(this.browserModelLink());
  }
}
