import { preferences } from 'app/core/device/preferences';

const lastQuestion = 'last-question-for-notifications';
const month = 30 * 24 * 60 * 60 * 1000;

/** Saves that the user was asked just now to allow notifications. */
export const noteQuestion = () => preferences.set(lastQuestion, new Date().toISOString());

/**
 * Whether the app has asked the user to allow notifications in the last 30 days. Ignores a saved date that is far in
 * the future, since it comes from a wrong clock.
 */
export async function wasAskedThisMonth(): Promise<boolean> {
  const asked = Date.parse((await preferences.get(lastQuestion)) ?? '');
  return Math.abs(Date.now() - asked) < month;
}
