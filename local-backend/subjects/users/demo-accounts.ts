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
/** An iPhone and an Android phone on which Ann is signed in, besides the device that runs the app. */
export const annsPhones = (['ios', 'android'] as const).map((device) => ({
  token: `ann-${device}`,
  device,
  endpointArn: resourceName(`${device} ann-${device}`),
  parentApp: 'Zelk',
}));
export const ben = demoUser(2, 'ben', 'Ben Okafor');
/** A user with an account, but without a profile: she hasn't completed the onboarding. */
export const cleo = demoUser(3, 'cleo', 'Cleo Arends');
/** A user with points, who hasn't accepted the terms yet. */
export const dora = demoUser(4, 'dora', 'Dora Venter');
/** A user whose profile was deleted. */
export const dan = demoUser(5, 'dan', 'Dan Petersen');
/** An influencer with an account. Her profile is in `demo-people.ts`. */
export const mila: DemoUser = { ...demoUser(8, 'mila', 'Mila Adendorff'), id: 'mila-adendorff' };
/** A user who has just finished the onboarding, with only the required data. */
export const noa: DemoUser = { ...demoUser(9, 'noa', ''), email: 'n0a4k8@privaterelay.appleid.com' };
/** A user who isn't on the mailing list, so the app asks about the newsletter. */
export const dina = demoUser(7, 'dina', 'Dina Solomons');
