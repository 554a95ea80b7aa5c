import { Injectable, inject } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivate, type CanActivateChild, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { hasSession } from 'app/api/session';
import { signedInUser } from 'app/auth/signed-in-user';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';

/** Refuses the route and opens another one, without a previous page to go back to. */
function leadTo(navigation: NavController, route: string): false {
  void navigation.navigateRoot(route, { animated: true, animationDirection: 'forward' });
  return false;
}

/** Keeps the intro slides to users who have not seen them. */
@Injectable({ providedIn: 'root' })
export class MainGuideGuard implements CanActivate {
  private readonly navigation = inject(NavController);

  async canActivate(): Promise<boolean> {
    const shown = await preferences.get('main-guide-shown');
    return !shown || leadTo(this.navigation, 'welcome');
  }
}

/**
 * Limits blocked users to the help and to the page that says that they are blocked. Sends new users to the first
 * steps.
 */
@Injectable({ providedIn: 'root' })
export class BlockedUserGuard implements CanActivate {
  private readonly store = inject(StoreService);
  private readonly router = inject(Router);
  private readonly navigation = inject(NavController);

  async canActivate({ routeConfig }: ActivatedRouteSnapshot): Promise<boolean> {
    const user = await firstValueFrom(this.store.object$('currentUser'));
    if (user?.blocked) return routeConfig?.path === 'help' || leadTo(this.navigation, 'user-blocked');
    const isNew = this.store.getKey('authenticated') && this.store.getKey('first-steps');
    if (!isNew) return true;
    // If a push or a link opens this route during the first steps, the user stays at the current step.
    return !this.router.url.startsWith('/create-user') && leadTo(this.navigation, 'create-user/notifications');
  }
}

/** Keeps users who have been through the first steps from starting them again; they may still link a card. */
@Injectable({ providedIn: 'root' })
export class FirstStepsGuard implements CanActivateChild {
  private readonly store = inject(StoreService);
  private readonly navigation = inject(NavController);

  async canActivateChild({ routeConfig }: ActivatedRouteSnapshot): Promise<boolean> {
    const isForAll = routeConfig?.path === 'add-card';
    return isForAll || (await this.isNew()) || leadTo(this.navigation, 'tabs/tabs/discover');
  }

  /**
   * Whether the user still has to go through the first steps. If the app starts here, waits for the user's record.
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
  private readonly navigation = inject(NavController);

  async canActivate(): Promise<boolean> {
    const authenticated = await firstValueFrom(this.store.key$('authenticated'));
    return authenticated !== true || leadTo(this.navigation, 'tabs/tabs/discover');
  }
}
