/*
 * Opens the card modal with a card of a given number of points and checks which tier and benefits
 * appear. The card stays hidden until ionViewDidEnter has run, so each row checks the page before
 * and after that call.
 */
import { TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { LoyaltyService } from 'app/loyalty/loyalty.service';
import { VirtualLoyaltyCardModalComponent } from './virtual-loyalty-card.modal';

describe('VirtualLoyaltyCardModalComponent', () => {
  // A tier starts exactly at its `pointsRequired`: 9 points reach no tier, 99 are still Ash, and
  // 100 are Ember.
  const tiers = [
    { title: 'Ash', pointsRequired: 10, benefits: [] },
    { title: 'Ember', pointsRequired: 100, benefits: ['A dessert', 'A table'] },
  ];

  beforeAll(setIcons);

  it.each([
    { name: 'no tier', totalPoints: 9, title: undefined, benefits: [] },
    { name: 'a tier without benefits', totalPoints: 99, title: 'Ash Member', benefits: [] },
    { name: 'a tier and its benefits', totalPoints: 100, title: 'Ember Member', benefits: ['A dessert', 'A table'] },
  ])('for $totalPoints points, shows $name', async ({ totalPoints, title, benefits }) => {
    // An empty service is enough, since the card comes in through `loyaltyCard` and no `id` is
    // set, so nothing is fetched.
    TestBed.configureTestingModule({
      providers: [{ provide: LoyaltyService, useValue: {} }],
    });
    const fixture = TestBed.createComponent(VirtualLoyaltyCardModalComponent);
    const loyaltyCard = { totalPoints, publisher: { config: { loyaltyConfig: { tiers } } } };
    fixture.componentRef.setInput('loyaltyCard', loyaltyCard);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    expect(page.querySelector('card-face')).toBeNull();

    // Ionic calls this hook when it presents a modal. Here the component is created directly, so
    // the test has to call it.
    await fixture.componentInstance.ionViewDidEnter();
    await fixture.whenStable();
    expect(page.querySelector('card-face b')?.textContent).toBe(title);
    expect([...page.querySelectorAll('li')].map((row) => row.textContent.trim())).toEqual(benefits);
    expect(page.querySelectorAll('section').length).toBe(benefits.length ? 1 : 0);
  });
});
