/*
 * Joins the routes of the app's subjects into the table that the router tries from top to bottom,
 * so the first entry that matches wins. Guards are attached here, on spread copies, and the
 * imported route objects stay as they are. Short paths redirect into the tabs, and the empty path
 * and unknown paths share one function that picks the start page.
 */
import type { Routes } from '@angular/router';
import { accountRoutes, firstStepsRoute } from 'app/account/account.routes';
import { hasSession } from 'app/api/session';
import { blockedRoute, guideRoute, welcomeRoute } from 'app/auth/auth.routes';
import { eventsRoutes } from 'app/events/events.routes';
import { followingRoutes } from 'app/following/following.routes';
import { listsRoutes } from 'app/lists/lists.routes';
import { loyaltyRoutes } from 'app/loyalty/loyalty.routes';
import { myEventsRoutes } from 'app/my-events/my-events.routes';
import { notificationsRoutes } from 'app/notifications/notifications.routes';
import { organisersRoutes } from 'app/organisers/organisers.routes';
import { ticketsRoutes } from 'app/tickets/tickets.routes';
import { venueRoutes } from 'app/venue/venue.routes';
import { BlockedUserGuard, FirstStepsGuard, MainGuideGuard, SignedInRedirectGuard } from './guards';
import { TabsPageModule } from './tabs/tabs.module';

/**
 * `rootRoutes` adds `BlockedUserGuard` to all of these. `TabsPageModule` is imported statically,
 * so its `loadChildren` fetches no further file.
 */
const subjectRoutes: Routes = [
  { path: 'tabs', loadChildren: () => TabsPageModule },
  ...venueRoutes,
  ...eventsRoutes,
  ...myEventsRoutes,
  ...ticketsRoutes,
  ...followingRoutes,
  ...loyaltyRoutes,
  ...listsRoutes,
  ...organisersRoutes,
  ...notificationsRoutes,
  ...accountRoutes,
];

const developmentRoutes: Routes = DEVELOPMENT_TOOLS
  ? [{ path: 'widgets', loadComponent: () => import('./widgets/widgets.page').then((m) => m.WidgetsPage) }]
  : [];

/** The app's start page. Signed-in users go straight to the tabs, even while their record is still loading. */
const toStart = () => (hasSession() ? 'tabs' : 'guide');

/**
 * `**` matches every path, so it has to stay last. The `canActivate` set in `map` replaces one
 * that a subject's route already has. Targets repeat `tabs`: the first is the path in
 * `subjectRoutes`, the second the path inside `TabsPageModule`.
 */
export const rootRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: toStart },
  { ...guideRoute, canActivate: [MainGuideGuard] },
  { ...welcomeRoute, canActivate: [SignedInRedirectGuard] },
  { ...firstStepsRoute, canActivateChild: [FirstStepsGuard] },
  blockedRoute,
  ...subjectRoutes.map((route) => ({ ...route, canActivate: [BlockedUserGuard] })),

  ...developmentRoutes,

  { path: 'account', pathMatch: 'full', redirectTo: 'tabs/tabs/account' },
  { path: 'account/events', pathMatch: 'full', redirectTo: 'tabs/tabs/account/events' },
  { path: 'bookings', pathMatch: 'full', redirectTo: 'tabs/tabs/account/bookings' },
  { path: 'events', pathMatch: 'full', redirectTo: 'tabs/tabs/events' },
  { path: '**', redirectTo: toStart },
];
