import type { Call, Door, Reply } from '../http.ts';

/** The response to every request. The IP address doesn't matter, since all requests come from this machine. */
const position = {
  city: 'Cape Town',
  country_code: 'ZA',
  country_name: 'South Africa',
  latitude: -33.9249,
  longitude: 18.4241,
};

export const openDoor = (): Door => answer;

function answer({ query }: Call): Reply {
  const callback = query.get('callback');
  const text = JSON.stringify(position);
  if (!callback) return { headers: { 'content-type': 'application/json' }, body: text };
  if (!/^\w+$/.test(callback)) return { status: 400 };
  return { headers: { 'content-type': 'text/javascript' }, body: `${callback}(${text});` };
}
