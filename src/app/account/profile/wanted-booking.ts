import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { whenOnView } from 'app/shared/page/when-on-view';
import { filter } from 'rxjs';

/** A notification about a booking leads to the profile, and from there on to the booking. */
export function injectWantedBooking(): void {
  const [navigation, route, router] = [inject(NavController), inject(ActivatedRoute), inject(Router)];
  route.queryParams
    .pipe(
      filter(({ type }) => type === 'booking'),
      whenOnView(),
      takeUntilDestroyed(),
    )
    .subscribe(async (queryParams) => {
      // Without the query, the way back from the booking ends here and doesn't lead on again.
      await router.navigate([], { relativeTo: route, replaceUrl: true });
      await navigation.navigateForward('tabs/tabs/account/bookings', { queryParams });
    });
}
