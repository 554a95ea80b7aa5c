import { dayjs } from 'app/core/utils/helpers/dates';
import { wantedBooking } from './wanted-booking';

const inDays = (days: number) => dayjs().startOf('day').add(days, 'day');
const tomorrow = inDays(1).format('YYYY-MM-DD');

it.each([
  [
    { guests: '4', date: tomorrow, time: '19:30' },
    { people: 4, day: inDays(1).toDate(), time: '19:30' },
  ],
  [{ guests: '1' }, {}],
  [{ guests: '7' }, {}],
  [{ guests: 'many', date: 'soon', time: 'late' }, {}],
  [{ date: inDays(-1).format('YYYY-MM-DD'), time: '24:00' }, {}],
  [{ date: '2999-02-31' }, {}],
  [undefined, {}],
])('%j asks for %j', (params, wanted) => {
  expect(wantedBooking(params, { minBookingLimit: 2, maxBookingLimit: 6 })).toEqual(wanted);
});
