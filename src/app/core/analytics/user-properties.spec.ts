import { ageOn, genderName, signInSource, userProperties } from './user-properties';

describe('what the analytics services are told about a user', () => {
  it.each([
    ['2024-05-16', 23],
    ['2024-05-17', 24],
    ['2024-04-30', 23],
    ['2024-06-01', 24],
  ])('on %s someone born on 17 May 2000 is %d', (today, age) => {
    expect(ageOn(new Date(`${today}T00:30`), '2000-05-17')).toBe(age);
  });

  it.each([
    ['NB', 'Non-Binary'],
    ['m', 'Male'],
    ['x', 'Not Specified'],
  ])('names the gender %s', (code, name) => {
    expect(genderName(code)).toBe(name);
  });

  it.each([
    ['Facebook_1234', 'facebook'],
    ['SignInWithApple_001.google', 'google'],
    ['signinwithapple_001', 'apple'],
    ['+27821234567', 'email'],
  ])('finds the provider behind %s', (username, source) => {
    expect(signInSource(username)).toBe(source);
  });

  it('leaves empty what a new user has not told', () => {
    expect(userProperties({ id: 'ann', firstName: 'Ann' })).toEqual({
      ageOfRegister: null,
      name: 'Ann',
      firstName: 'Ann',
      gender: null,
      source: null,
    });
  });
});
