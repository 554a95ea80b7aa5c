import type { BookingProvider } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { environment } from 'environments/environment';
import { partnerLink } from './partner-link';
import type { Visit } from './visit';

interface OutsideProvider {
  name?: string;
  /** The provider's name in the analytics. */
  countedAs?: string;
  /** The minimum height in px that the provider's page needs. Without this value, the page scrolls inside its frame. */
  minHeight?: number;
  /**
   * Returns the address of the provider's booking page. `id` identifies the venue at the provider: for some providers,
   * it is a path or a whole address.
   */
  page: (id: string, visit: Visit, user: User | null) => string;
}

const { bookingProviders: hosts, resyPartner } = environment;
const encoded = encodeURIComponent;
const encodedPath = (path: string) => path.split('/').map(encoded).join('/');

const withWholeAddress: OutsideProvider = { page: (address) => address };

const providers: Partial<Record<BookingProvider, OutsideProvider>> = {
  DESIGNMYNIGHT: {
    name: 'Design My Night',
    countedAs: 'Design My Night',
    page: partnerLink,
  },
  OPENTABLE: {
    name: 'OpenTable',
    countedAs: 'Open Table',
    page: (id, { people, date, time }) =>
      `${hosts.openTable}/restref/client/?rid=${encoded(id)}&partysize=${people}` +
      `&datetime=${date}T${encoded(time)}&lang=en-GB`,
  },
  RESDIARY: {
    name: 'ResDiary',
    countedAs: 'ResDiary',
    page: (id, { people, date, time }) =>
      id.includes('/')
        ? `${hosts.resDiaryWidget}/widget/Standard/${encodedPath(id)}?partysize=${people}&date=${date}&time=${time}`
        : `${hosts.resDiary}/restaurant/${encoded(id)}/Book/Customer?covers=${people}&bookingDateTime=${date}T${time}`,
  },
  SEVENROOMS: {
    name: 'SevenRooms',
    countedAs: 'SevenRooms',
    minHeight: 674,
    page: (id, { people, date, time }) =>
      `${hosts.sevenRooms}/reservations/${encodedPath(id)}` +
      `?defaultTime=${time}&defaultPartySize=${people}&defaultDate=${date}`,
  },
  RESY: {
    name: 'Resy',
    countedAs: 'Resy',
    page: (id, { people, date }) =>
      `${hosts.resy}/?src=${encoded(resyPartner)}&ref=${encoded(resyPartner)}&venueId=${encoded(id)}` +
      `#/venues/${encoded(id)}/?date=${date}&seats=${people}`,
  },
  TOCK: {
    name: 'Tock',
    countedAs: 'Tock',
    page: (id, { people, date, time }) =>
      `${hosts.tock}/${encodedPath(id)}/widget/search?date=${date}&size=${people}&time=${encoded(`${time}:00`)}`,
  },
  DINEPLAN: {
    name: 'DinePlan',
    countedAs: 'Dine Plan',
    page: (id, { date }) => `${hosts.dineplan}/widget/v2/frame/${encodedPath(id)}?date=${date}`,
  },
  TABLEAGENT: withWholeAddress,
  NOWBOOKIT: withWholeAddress,
  OBEE: withWholeAddress,
};

/**
 * The provider whose page can be shown inside the app. Undefined if there is none: the venue's website opens instead.
 */
export function providerOf({ config }: Entity): OutsideProvider | undefined {
  const { bookingProvider, bookingProviderUsername: id } = config?.bookingConfig ?? {};
  return id ? providers[bookingProvider!] : undefined;
}

/** The address of the provider's page for a venue; null if no page can be shown inside the app. */
export function providerAddress(venue: Entity, visit: Visit, user: User | null): string | null {
  const address = providerOf(venue)?.page(venue.config!.bookingConfig!.bookingProviderUsername!, visit, user);
  return address && /^https?:\/\//i.test(address) ? address : null;
}
