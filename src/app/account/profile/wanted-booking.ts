import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { whenOnView } from 'app/shared/page/when-on-view';
import { filter } from 'rxjs';

/** If a notification about a booking has opened the profile, opens the user's bookings from there. */
export function injectWantedBooking(): void {
  const [navigation, route, router] = [inject(NavController), inject(ActivatedRoute), inject(Router)];
  route.queryParams
    .pipe(
      filter(({ type }) => type === 'booking'),
      whenOnView(),
      takeUntilDestroyed(),
    )
    .subscribe(async (queryParams) => {
      // Removes the query from the profile's address. Otherwise, going back to the profile would open the booking
      // again.
      await router.navigate([], { relativeTo: route, replaceUrl: true });
      await navigation.navigateForward('tabs/tabs/account/bookings', { queryParams });
    });
}
