import { preferences } from './device/preferences';
import type { Sample } from './well-formed';

const maxAge = 7 * 24 * 60 * 60 * 1000;

interface Dated {
  keptAt?: number;
}

export const isOld = ({ keptAt }: Dated) => !!keptAt && Date.now() - keptAt > maxAge;

/**
 * Storage for payments and similar actions while it is unknown whether they have succeeded, for a week at most. They
 * stay saved after a sign-out, so that a user who signs in again doesn't pay twice.
 */
export const unsettled = <T extends object>(
  name: 'zelk-payment' | 'zelk-claim' | 'zelk-reward' | 'zelk-use',
  sample: Sample<T>,
) => {
  async function read(subject: string): Promise<(T & Dated) | null> {
    const kept = await preferences.getJson<T & Dated>(`${name} ${subject}`, sample as Sample<T & Dated>);
    return kept && !isOld(kept) ? kept : null;
  }
  return {
    /**
     * Saves `content` under `subject`, which must begin with the user's id. The phone's next user could read the
     * content, so it must contain only ids, dates and amounts.
     */
    save: (subject: string, content: T & Dated) =>
      preferences.setJson(`${name} ${subject}`, { keptAt: Date.now(), ...content }),
    forget: (subject: string) => preferences.remove(`${name} ${subject}`),
    read,

    /** Returns everything that is saved for a user, each with the `subject` under which it was saved. */
    async list(userId: string): Promise<[subject: string, content: T & Dated][]> {
      const subjects = (await preferences.keys())
        .filter((key) => key.startsWith(`${name} `))
        .map((key) => key.slice(name.length + 1))
        .filter((subject) => subject.split(/[ ,]/, 1)[0] === userId);
      const found = await Promise.all(subjects.map((subject) => read(subject)));
      return subjects.flatMap((subject, i) => (found[i] ? [[subject, found[i]]] : []));
    },
  };
};

/**
 * Deletes entries that are older than a week, even if their user never signs in again. Entries from older versions of
 * the app have no date, and contain the names of ticket holders. They get the current date, and lose the names.
 */
export async function forgetOldTries(): Promise<void> {
  for (const key of await preferences.keys()) {
    const kept = /^zelk-(payment|claim|reward|use) /.test(key) && (await preferences.getJson<Dated>(key, {}));
    if (!kept) continue;
    if (isOld(kept)) await preferences.remove(key);
    else if (!kept.keptAt) {
      const withoutNames = (field: string, value: unknown) => (field === 'variations' ? undefined : value);
      await preferences.setJson(key, { ...kept, keptAt: Date.now() }, withoutNames);
    }
  }
}
