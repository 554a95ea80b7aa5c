import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { whenOnView } from 'app/shared/page/when-on-view';
import { filter } from 'rxjs';

/** Opens the user's bookings if a notification about a booking has opened the profile page. */
export function injectWantedBooking(): void {
  const [navigation, route, router] = [inject(NavController), inject(ActivatedRoute), inject(Router)];
  route.queryParams
    .pipe(
      filter(({ type }) => type === 'booking'),
      whenOnView(),
      takeUntilDestroyed(),
    )
    .subscribe(async (queryParams) => {
      // Remove the query parameters from the URL of the profile page. Otherwise, going back to this page would open the
      // bookings again.
      await router.navigate([], { relativeTo: route, replaceUrl: true });
      await navigation.navigateForward('tabs/tabs/account/bookings', { queryParams });
    });
}
