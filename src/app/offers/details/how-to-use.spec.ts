/*
 * Checks the instructions that howToUse builds, by comparing the whole list of steps for each
 * offer in one table. The cases vary whether the reward is bookable, whether the user must make
 * contact to claim it, and whether a venue, a business or a list of venues is given. The expected
 * steps are finished English sentences, so a changed translation fails here just like changed
 * logic.
 */
import type { SpecialOffer } from 'app/api/models/offer';
import { environment } from 'environments/environment';
import { howToUse } from './how-to-use';

/**
 * The venue and the business have different addresses, so the case that passes both proves that
 * the venue's address comes first.
 */
const entity = { title: 'The Blue Room', email: 'bar@blue.example' };
const publisher = { businessName: 'Night Garden', email: 'office@garden.example' };
const show = 'Show a member of staff and enjoy!';

it.each<{ name: string; offer: SpecialOffer; steps: string[] }>([
  {
    name: 'a reward of a venue',
    offer: { entity, publisher },
    steps: ['When you are next at The Blue Room, activate the reward', show],
  },
  {
    name: 'a reward of a business',
    offer: { publisher },
    steps: ["When you are next at one of Night Garden's venues, activate the reward", show],
  },
  {
    name: 'a reward of certain venues',
    offer: { publisher, availableEntities: ['1'] },
    steps: ['When you are next at an available venue, activate the reward', show],
  },
  {
    name: 'a bookable reward of a venue',
    offer: { rewardType: 'Bookable Reward', entity },
    steps: ['Activate the reward', 'Contact The Blue Room to book in the reward'],
  },
  {
    name: 'a bookable reward of a business',
    offer: { rewardType: 'Bookable Reward', publisher },
    steps: ['Activate the reward', "Contact one of Night Garden's venues to book"],
  },
  {
    name: 'a bookable reward with its own contact',
    offer: { rewardType: 'Bookable Reward', contactToClaim: true, contactEmail: 'me@blue.example', entity },
    steps: ['Contact me@blue.example to book in the reward'],
  },
  {
    name: 'a reward to arrange with the venue',
    offer: { contactToClaim: true, entity, publisher },
    steps: ['Contact bar@blue.example to book in the reward', show],
  },
  {
    name: 'a reward to arrange with the business',
    offer: { contactToClaim: true, publisher },
    steps: ['Contact office@garden.example to book in the reward', show],
  },
  {
    name: 'a reward to arrange with Zelk Trovane',
    offer: { contactToClaim: true },
    steps: [`Contact ${environment.bookingsAddress} to book in the reward`, show],
  },
])('explains how to use $name', ({ offer, steps }) => {
  // This compares order and length too, so a closing step that wrongly appears for a bookable
  // reward would fail.
  expect(howToUse(offer)).toEqual(steps);
});
