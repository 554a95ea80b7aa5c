import type { Door } from '../http.ts';

/** Where the caller's network address is: a caller on this machine sits in Cape Town. */
const position = {
  city: 'Cape Town',
  country_code: 'ZA',
  country_name: 'South Africa',
  latitude: -33.9249,
  longitude: 18.4241,
};

export const door: Door = ({ query }) => {
  const callback = query.get('callback');
  const answer = JSON.stringify(position);
  if (!callback) return { headers: { 'content-type': 'application/json' }, body: answer };
  if (!/^\w+$/.test(callback)) return { status: 400 };
  return { headers: { 'content-type': 'text/javascript' }, body: `${callback}(${answer});` };
};
