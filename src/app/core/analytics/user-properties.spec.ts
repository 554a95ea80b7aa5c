/*
 * Checks how a user's record is turned into the properties for analytics, including the edge cases
 * of age, gender code and username.
 */
import { ageOn, genderName, signInSource, userProperties } from './user-properties';

describe('user properties for the analytics services', () => {
  // On 16 May 2024 the birthday is still to come, so 2024 - 2000 - 1 gives 23.
  it.each([
    ['2024-05-16', 23],
    ['2024-05-17', 24],
    ['2024-04-30', 23],
    ['2024-06-01', 24],
  ])('on %s, a user born on 17 May 2000 is %d years old', (today, age) => {
    expect(ageOn(new Date(`${today}T00:30`), '2000-05-17')).toBe(age);
  });

  it.each([
    ['NB', 'Non-Binary'],
    ['m', 'Male'],
    ['x', 'Not Specified'],
  ])('names the gender %s', (code, name) => {
    expect(genderName(code)).toBe(name);
  });

  // Google is looked for before Apple, so a username that contains both counts as google.
  it.each([
    ['Facebook_1234', 'facebook'],
    ['SignInWithApple_001.google', 'google'],
    ['signinwithapple_001', 'apple'],
    ['+27821234567', 'email'],
  ])('finds the sign-in provider of the username %s', (username, source) => {
    expect(signInSource(username)).toBe(source);
  });

  // toEqual ignores keys that are undefined, such as email and dob here.
  it('leaves the properties empty that a new user has not filled in', () => {
    expect(userProperties({ id: 'ann', firstName: 'Ann' })).toEqual({
      ageOfRegister: null,
      name: 'Ann',
      firstName: 'Ann',
      gender: null,
      source: null,
    });
  });
});
