import { resourceName } from '../push/subscriptions.ts';

export interface DemoUser {
  id: string;
  cognitoUsername: string;
  fullName: string;
  email: string;
  phone: string;
}

function demoUser(number: number, cognitoUsername: string, fullName: string): DemoUser {
  return {
    id: `0a11ce00-0000-4000-8000-00000000000${number}`,
    cognitoUsername,
    fullName,
    email: `${cognitoUsername}@example.com`,
    phone: `+2782111000${number}`,
  };
}

export const ann = demoUser(1, 'ann', 'Ann Maree');
/** An iPhone and an Android phone, beside the one that the app is tried on. */
export const annsPhones = (['ios', 'android'] as const).map((device) => ({
  token: `ann-${device}`,
  device,
  endpointArn: resourceName(`${device} ann-${device}`),
  parentApp: 'Zelk',
}));
export const ben = demoUser(2, 'ben', 'Ben Okafor');
/** Has an account, but has not been through the first steps yet. */
export const cleo = demoUser(3, 'cleo', 'Cleo Arends');
/** Has a record with a past, but hasn't signed the terms. */
export const dora = demoUser(4, 'dora', 'Dora Venter');
/** Has deleted the record. */
export const dan = demoUser(5, 'dan', 'Dan Petersen');
/** An influencer with an account: the record is among those of the other people. */
export const mila: DemoUser = { ...demoUser(8, 'mila', 'Mila Adendorff'), id: 'mila-adendorff' };
/** Has just been through the first steps, and has told no more than they ask for. */
export const noa: DemoUser = { ...demoUser(9, 'noa', ''), email: 'n0a4k8@privaterelay.appleid.com' };
/** Has never been asked about the newsletter. */
export const dina = demoUser(7, 'dina', 'Dina Solomons');
