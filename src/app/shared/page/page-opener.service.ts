import { Injectable, inject } from '@angular/core';
import { type Params, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';

/** The source of the request to open a page. */
type Caller = 'push' | 'reminder' | 'link' | 'scanned code';

const start = 'tabs/tabs/discover';

/**
 * The page to which the back button leads after a push, a reminder or a link has opened a page. Scanned codes have no
 * entry: there, the back button leads to the scanner.
 */
const beneath: Partial<Record<Caller, string>> = { push: start, reminder: 'tabs/tabs/places', link: 'tabs' };

/** Opens the pages that pushes, reminders, links and scanned codes lead to. */
@Injectable({ providedIn: 'root' })
export class PageOpenerService {
  private readonly router = inject(Router);
  private readonly navigation = inject(NavController);

  isOnView(path: string[]): boolean {
    return this.router.isActive(this.router.createUrlTree(path), {
      paths: 'exact',
      queryParams: 'ignored',
      matrixParams: 'ignored',
      fragment: 'ignored',
    });
  }

  async open(path: string[], queryParams: Params | undefined, caller: Caller): Promise<void> {
    if (this.isOnView(path)) {
      // The page is already visible: change only its parameters, from which it reads what to show or to open.
      await this.router.navigate([], { queryParams, queryParamsHandling: 'merge', replaceUrl: true });
      return;
    }
    await this.layBeneath(caller);
    try {
      await this.navigation.navigateForward(path, { queryParams });
    } catch {
      // The code of the page couldn't be downloaded. `StartUpService` shows a toast about that.
      if (!this.isAmongTabs()) await this.leadTo(start, 'forward');
    }
  }

  private async layBeneath(caller: Caller): Promise<void> {
    const page = beneath[caller];
    if (!page || this.router.url === `/${page}` || (caller === 'push' && this.isAmongTabs())) return;
    if (caller === 'link') await this.navigation.navigateRoot(page, { animated: false });
    else await this.leadTo(page, 'back');
  }

  private isAmongTabs(): boolean {
    return this.router.url.startsWith('/tabs/tabs');
  }

  private async leadTo(page: string, animationDirection: 'forward' | 'back'): Promise<void> {
    await this.navigation.navigateRoot(page, { animated: true, animationDirection });
  }
}
