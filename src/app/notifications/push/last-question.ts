import { preferences } from 'app/core/device/preferences';

const lastQuestion = 'last-question-for-notifications';
const month = 30 * 24 * 60 * 60 * 1000;

/** Notes that the user has just been asked to allow notifications. */
export const noteQuestion = () => preferences.set(lastQuestion, new Date().toISOString());

/** A date far ahead was noted by a clock that was wrong. */
export async function wasAskedThisMonth(): Promise<boolean> {
  const asked = Date.parse((await preferences.get(lastQuestion)) ?? '');
  return Math.abs(Date.now() - asked) < month;
}
