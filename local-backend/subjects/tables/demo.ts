import { daysAgo } from '../shared/demo-dates.ts';
import { venueCalled } from '../shared/demo-venues.ts';

/** Seats from and to, and where they stand. */
type Table = [minPeople: number, maxPeople: number, area: string];

/** Of the venues that take bookings for their own tables; Bar Nocturne has none yet. */
const tables: Record<string, Table[]> = {
  'The Blue Room': [
    [1, 2, 'At the bar'],
    [2, 4, 'By the piano'],
    [2, 4, 'On the velvet side'],
    [5, 10, 'The Map Room'],
  ],
  'The Paper Lantern': [
    [1, 3, 'At the counter'],
    [1, 3, 'At the window'],
  ],
};

function venueTables([venueTitle, list]: [string, Table[]]) {
  const { id: entityId, username, owner } = venueCalled(venueTitle);
  return list.map(([minPeople, maxPeople, area], index) => ({
    id: `table-${username}-${index + 1}`,
    title: `Table ${index + 1}`,
    tableNumber: `${index + 1}`,
    area,
    capacity: maxPeople,
    minPeople,
    maxPeople,
    parentType: 'ENTITY',
    entityId,
    eventId: 'na',
    repeatEventId: 'na',
    status: 'ACTIVE',
    owner,
    createdAt: daysAgo(300),
    updatedAt: daysAgo(300),
  }));
}

export const records = { BookableTable: Object.entries(tables).flatMap(venueTables) };
