import { Injectable, inject } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  type CanActivate,
  type CanActivateChild,
  Router,
  type UrlTree,
} from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { hasSession } from 'app/api/session';
import { signedInUser } from 'app/auth/signed-in-user';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';

/**
 * Returns a function that makes a guard open another page, from which the user can't go back in the app. This has to
 * be a redirect: if the browser has already opened the refused address, for example from a bookmark, a redirect
 * replaces it in the history. Otherwise, the browser's back button would lead to that address, and to this guard again.
 */
function injectRedirect(): (route: string) => UrlTree {
  const router = inject(Router);
  const navigation = inject(NavController);
  return (route) => {
    navigation.setDirection('root', true, 'forward');
    return router.parseUrl(route);
  };
}

/** Shows the intro slides only once. Users who have seen them get the welcome page instead. */
@Injectable({ providedIn: 'root' })
export class MainGuideGuard implements CanActivate {
  private readonly redirect = injectRedirect();

  async canActivate(): Promise<boolean | UrlTree> {
    const shown = await preferences.get('main-guide-shown');
    return !shown || this.redirect('welcome');
  }
}

/**
 * Blocked users can open only the help and the page that says that they are blocked. New users are sent to the
 * onboarding.
 */
@Injectable({ providedIn: 'root' })
export class BlockedUserGuard implements CanActivate {
  private readonly store = inject(StoreService);
  private readonly router = inject(Router);
  private readonly redirect = injectRedirect();

  async canActivate({ routeConfig }: ActivatedRouteSnapshot): Promise<boolean | UrlTree> {
    const user = await firstValueFrom(this.store.object$('currentUser'));
    if (user?.blocked) return routeConfig?.path === 'help' || this.redirect('user-blocked');
    const isNew = this.store.getKey('authenticated') && this.store.getKey('first-steps');
    if (!isNew) return true;
    // If a push or a link opens this route during the onboarding, the user stays at the current step.
    return !this.router.url.startsWith('/create-user') && this.redirect('create-user/notifications');
  }
}

/**
 * Keeps users who have finished the onboarding from starting it again. They can still open its page for linking a
 * payment card.
 */
@Injectable({ providedIn: 'root' })
export class FirstStepsGuard implements CanActivateChild {
  private readonly store = inject(StoreService);
  private readonly redirect = injectRedirect();

  async canActivateChild({ routeConfig }: ActivatedRouteSnapshot): Promise<boolean | UrlTree> {
    const isForAll = routeConfig?.path === 'add-card';
    return isForAll || (await this.isNew()) || this.redirect('tabs/tabs/discover');
  }

  /**
   * Whether the user still has to go through the onboarding. If the app starts on this route, waits until the user's
   * record has loaded.
   */
  private async isNew(): Promise<boolean> {
    const isNew = this.store.getKey('first-steps');
    return isNew ?? !(hasSession() && (await signedInUser(this.store))?.termsSigned);
  }
}

/** Keeps signed-in users off the pages for signing in. */
@Injectable({ providedIn: 'root' })
export class SignedInRedirectGuard implements CanActivate {
  private readonly store = inject(StoreService);
  private readonly redirect = injectRedirect();

  async canActivate(): Promise<boolean | UrlTree> {
    const authenticated = await firstValueFrom(this.store.key$('authenticated'));
    return authenticated !== true || this.redirect('tabs/tabs/discover');
  }
}
