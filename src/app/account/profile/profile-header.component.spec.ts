/*
 * Renders the header with a fake matchMedia and checks its visible text and its picture. The tests
 * share one fake media query: show() installs it before it creates the component, and a test then
 * switches the colour mode by changing `matches` and dispatching `change`.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { User } from 'app/api/models/user';
import { ProfileHeader } from './profile-header.component';

describe('ProfileHeader', () => {
  // A real EventTarget, so the component's listener receives dispatched events. One object serves
  // every test, so its `matches` value carries over from one test to the next.
  const appearance = Object.assign(new EventTarget(), { matches: false });
  let fixture: ComponentFixture<ProfileHeader>;

  async function show(user: User): Promise<void> {
    vi.stubGlobal('matchMedia', () => appearance);
    fixture = TestBed.createComponent(ProfileHeader);
    fixture.componentRef.setInput('user', user);
    fixture.componentRef.setInput('isGuest', false);
    await fixture.whenStable();
  }

  afterEach(() => vi.unstubAllGlobals());

  // Shared by the first two cases, which therefore differ only in last name, city and dob.
  const contact = { phone: '+27821110001', email: 'ann@example.com', profilePicture: 'ann.jpg' };

  it.each<[name: string, User, string]>([
    [
      'no profile strength if the profile is complete',
      { firstName: 'Ann', lastName: 'Maree', city: 'Dubai', dob: '1990-04-01', ...contact },
      'Ann Maree Your current city is Dubai Edit profile',
    ],
    [
      'the profile strength if fields are missing',
      { firstName: 'Ann', lastName: null, ...contact },
      'Ann Profile strength: 60% Edit profile',
    ],
    [
      'the profile strength if all fields are missing',
      { firstName: null, lastName: null },
      'Profile strength: 0% Edit profile',
    ],
  ])('shows the edit button, and %s', async (_, user, shown) => {
    await show(user);
    // Collapses line breaks and indentation from the template, so the expected text doesn't depend
    // on its layout.
    expect(fixture.nativeElement.textContent.replace(/\s+/g, ' ').trim()).toBe(shown);
  });

  it('changes the picture when the device switches to dark mode', async () => {
    await show({});
    appearance.matches = true;
    appearance.dispatchEvent(new Event('change'));
    await fixture.whenStable();
    expect(fixture.nativeElement.querySelector('.city img').getAttribute('src')).toBe('assets/image/dark-profile.jpg');
  });
});
