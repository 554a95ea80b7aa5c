/*
 * Renders the modal with three tiers and reads the resulting sections from the DOM. One helper
 * creates the component anew for each check, so the cases differ only in the current tier they
 * pass.
 */
import { TestBed } from '@angular/core/testing';
import type { LoyaltyTier } from 'app/api/models/loyalty-card';
import { setIcons } from 'app/core/icons';
import { LoyaltyTiersModalComponent } from './loyalty-tiers.modal';

describe('LoyaltyTiersModalComponent', () => {
  // The colours cover the three outcomes for a dot: pure white, a pale yellow just short of white,
  // and a very dark blue that counts as black.
  const tiers: LoyaltyTier[] = [
    { id: 'paper', title: 'Paper', color: '#FFF', benefits: [] },
    { id: 'butter', title: 'Butter', color: '#fffde7', pointsRequired: 100, benefits: ['A free cloakroom'] },
    { id: 'ink', title: 'Ink', color: '#101b2d', pointsRequired: 500, benefits: [] },
  ];

  beforeAll(setIcons);

  function show(currentTier: LoyaltyTier | null): HTMLElement[] {
    const fixture = TestBed.createComponent(LoyaltyTiersModalComponent);
    // Inputs are set before the first change detection, so the first render already has them.
    fixture.componentRef.setInput('tiers', tiers);
    fixture.componentRef.setInput('currentTier', currentTier);
    fixture.detectChanges();
    return [...(fixture.nativeElement as HTMLElement).querySelectorAll('section')];
  }

  // The current tier is a copy, so the case passes only if tiers are compared by id, not by
  // identity.
  it.each([
    { currentTier: null, titles: ['Paper', 'Butter', 'Ink'] },
    { currentTier: { ...tiers[1] }, titles: ['Paper', 'Butter (Current)', 'Ink'] },
  ])('marks the tier that the user has reached: $titles', ({ currentTier, titles }) => {
    expect(show(currentTier).map((tier) => tier.querySelector('h2')?.textContent)).toEqual(titles);
  });

  it('marks white and black dots, which need a border, and shows a benefits heading only above benefits', () => {
    const shown = show(null);
    expect(shown.map((tier) => tier.querySelector('.dot')?.className)).toEqual(['dot white', 'dot', 'dot black']);
    expect(shown.map((tier) => !!tier.querySelector('h3'))).toEqual([false, true, false]);
  });
});
