import type { Type } from '@angular/core';

/**
 * All modals by selector. Openers name the selector, so that no subject pulls another's code
 * into its download and no import goes round in a circle.
 */
export const modals: Record<string, () => Promise<Type<unknown>>> = {
  'calendar-modal': () => import('app/shared/modals/calendar.modal').then((m) => m.CalendarModal),
  'zelk-update-notification-modal': () =>
    import('app/shared/modals/app-update.modal').then((m) => m.ZelkUpdateNotificationModal),
  'day-plan-list-modal': () => import('./shell/tabs/day-plan-list.modal').then((m) => m.DayPlanListModal),
  'locations-list': () =>
    import('app/location/locations-list/locations-list.modal').then((m) => m.LocationsListComponent),
  search: () => import('app/search/search-page/search.page').then((m) => m.SearchPage),
  'category-search': () =>
    import('app/search/category-search/category-search.modal').then((m) => m.CategorySearchComponent),
};
