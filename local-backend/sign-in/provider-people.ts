export interface Person {
  /** The user's id at the provider. */
  id: string;
  firstName: string;
  lastName: string;
  email: string;
  /** In the provider's format: "MM/DD/YYYY". */
  birthday: string;
}

/** The accounts on the sign-in page of each provider. */
const people: Record<string, Person[]> = {
  Google: [
    person('117640021853908214417', 'Nina', 'Fourie', '02/17/1993'),
    person('104412907766210839562', 'Samuel', 'Adeyemi', '09/30/1987'),
  ],
  Facebook: [
    person('10158873120094417', 'Lwazi', 'Mabaso', '06/21/1991'),
    person('10160027745561208', 'Greta', 'Lindqvist', '12/05/1998'),
  ],
  SignInWithApple: [
    person('001142.6c1f0e52a9.0817', 'Kim', 'Daniels', '04/11/1990'),
    // This user hides his e-mail address. The provider gives out a relay address instead.
    { ...person('000873.b27d9a4410.1522', 'Alex', 'Roux', '08/08/1995'), email: 'x7k2m9@privaterelay.appleid.com' },
  ],
};

export function peopleAt(provider: string | null): Person[] | undefined {
  return provider && Object.hasOwn(people, provider) ? people[provider] : undefined;
}

export function nameOf({ firstName, lastName }: Person): string {
  return `${firstName} ${lastName}`;
}

/** The file name of the user's profile picture at the provider. */
export function portraitOf(person: Person): string {
  return `portrait ${nameOf(person).toLowerCase()}.jpg`;
}

function person(id: string, firstName: string, lastName: string, birthday: string): Person {
  return { id, firstName, lastName, birthday, email: `${firstName}.${lastName}@example.com`.toLowerCase() };
}
