/*
 * Serves the same HTML page for all booking services, with only the name changed. The server
 * chooses the name by the path and ignores the booking's details, which the page's script reads in
 * the browser from the query and from what follows a "?" in the hash. For each detail the script
 * tries several parameter names and takes the first that isn't empty. A combined date and time is
 * split at the "T" and takes precedence over separate ones. Submitting the form changes the page
 * but sends nothing.
 */
import { notFound, type Door } from '../http.ts';

/**
 * Maps the name in the URL, which has to match exactly, to the name on the page. Several keys can
 * lead to the same name, as with `resDiary` and `resDiaryWidget`. The names are inserted into the
 * HTML as they are, so they can't contain characters such as "<" or "&".
 */
const providers: Record<string, string> = {
  designMyNight: 'DesignMyNight',
  openTable: 'OpenTable',
  resDiary: 'ResDiary',
  resDiaryWidget: 'ResDiary',
  sevenRooms: 'SevenRooms',
  resy: 'Resy',
  tock: 'Tock',
  dineplan: 'DinePlan',
  tableAgent: 'TableAgent',
  nowBookIt: 'NowBookIt',
  obee: 'Obee',
};

/**
 * Simulates the websites of booking services, through which some venues take bookings. Example of a URL:
 * `/booking-providers/tock/otter/widget/search`.
 */
export const openDoor = (): Door => {
  return ({ path }) => {
    // The path starts with a slash, so the first part is empty and the service comes third:
    // `/booking-providers/tock/otter/widget/search` gives `tock`. The parts after it make no
    // difference.
    const provider = providers[path.split('/')[2]];
    if (!provider) return notFound;
    // `bookingPage` is a constant defined further down. It can be used here because this runs only
    // when a request arrives, after the module has been loaded.
    return { headers: { 'content-type': 'text/html; charset=utf-8' }, body: bookingPage(provider) };
  };
};

/**
 * A script in the page reads the booking's details from the URL. Some are after the "#", which servers don't receive.
 */
const bookingPage = (provider: string) => `<!doctype html>
<html lang="en">
<meta name="viewport" content="width=device-width">
<title>${provider}</title>
<style>
  :root { color-scheme: light dark; font: 17px/1.5 system-ui, sans-serif; accent-color: #2f7d6b; }
  body { max-width: 24rem; margin: 0 auto; padding: 1.5rem; }
  small { letter-spacing: .08em; text-transform: uppercase; opacity: .65; }
  h1 { margin: .25rem 0 1.5rem; font-size: 1.75rem; line-height: 1.2; letter-spacing: -.02em; }
  dl { display: grid; gap: .5rem; margin: 0; }
  dl div { display: flex; justify-content: space-between; padding: .9rem 1.1rem; border-radius: 12px; background: #8882; }
  dt { opacity: .7; }
  dd { margin: 0; font-weight: 600; }
  button { width: 100%; margin: 1.5rem 0 1rem; padding: .9rem; border: 0; border-radius: 12px; background: #2f7d6b; color: #fff; font: inherit; font-weight: 600; }
  p { font-size: .85rem; text-align: center; opacity: .65; }
</style>
<small>${provider}</small>
<h1>Book your table</h1>
<form>
  <dl>
    <div><dt>Guests</dt><dd id="people"></dd></div>
    <div><dt>Date</dt><dd id="date"></dd></div>
    <div><dt>Time</dt><dd id="time"></dd></div>
  </dl>
  <button>Reserve</button>
</form>
<p>A page to try the app with. Nothing is booked here.</p>
<script>
  const given = new URLSearchParams(location.search + '&' + location.hash.split('?')[1]);
  const first = (...names) => names.map((name) => given.get(name)).find(Boolean);
  const [day, hour] = (first('datetime', 'bookingDateTime') ?? '').split('T');
  const arrived = {
    people: first('num_people', 'partysize', 'covers', 'defaultPartySize', 'seats', 'size'),
    date: day || first('date', 'defaultDate'),
    time: hour || first('time', 'defaultTime'),
  };
  for (const [id, value] of Object.entries(arrived)) document.getElementById(id).textContent = value ?? 'Not given';

  document.forms[0].addEventListener('submit', (event) => {
    event.preventDefault();
    document.querySelector('h1').textContent = 'See you there!';
    document.querySelector('button').remove();
  });
</script>
</html>`;
