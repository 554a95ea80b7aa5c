import type { SpecialOffer } from 'app/api/models/offer';
import { environment } from 'environments/environment';
import { howToUse } from './how-to-use';

const entity = { title: 'The Blue Room', email: 'bar@blue.example' };
const publisher = { businessName: 'Night Garden', email: 'office@garden.example' };
const show = 'Show a member of staff and enjoy!';

it.each<{ offer: SpecialOffer; steps: string[] }>([
  { offer: { entity, publisher }, steps: ['When you are next at The Blue Room, activate the reward', show] },
  { offer: { publisher }, steps: ["When you are next at one of Night Garden's venues, activate the reward", show] },
  {
    offer: { publisher, availableEntities: ['1'] },
    steps: ['When you are next at an available venue, activate the reward', show],
  },
  {
    offer: { rewardType: 'Bookable Reward', entity },
    steps: ['Activate the reward', 'Contact The Blue Room to book in the reward'],
  },
  {
    offer: { rewardType: 'Bookable Reward', publisher },
    steps: ['Activate the reward', "Contact one of Night Garden's venues to book"],
  },
  {
    offer: { rewardType: 'Bookable Reward', contactToClaim: true, contactEmail: 'me@blue.example', entity },
    steps: ['Contact me@blue.example to book in the reward'],
  },
  {
    offer: { contactToClaim: true, entity, publisher },
    steps: ['Contact bar@blue.example to book in the reward', show],
  },
  { offer: { contactToClaim: true, publisher }, steps: ['Contact office@garden.example to book in the reward', show] },
  { offer: { contactToClaim: true }, steps: [`Contact ${environment.bookingsAddress} to book in the reward`, show] },
])('explains how to use an offer: %j', ({ offer, steps }) => {
  expect(howToUse(offer)).toEqual(steps);
});
