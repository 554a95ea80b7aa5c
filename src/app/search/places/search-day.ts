import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dayOf } from 'app/core/utils/helpers/place-clock';
import { weekdays } from 'app/core/utils/helpers/weekday';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import type { PlaceSearchInputs } from './place-search.model';

/** Whether the results of a search depend on the time. */
export const dependsOnTime = ({ openNow, dayFilter, vibeFilter }: PlaceSearchInputs) =>
  !!(openNow || dayFilter || vibeFilter);

/**
 * Replaces "today" by the weekday at `place`. Until 6 in the morning, that is still the previous day, because users who
 * are out after midnight search for the current night.
 */
export async function withWeekday(
  inputs: PlaceSearchInputs,
  place: Place,
  moment = new Date(),
): Promise<PlaceSearchInputs> {
  // Only a search that depends on the time has to wait for the table of time zones.
  if (!dependsOnTime(inputs)) return inputs;
  await zonesKnown();
  const today = weekdays[dayjs(dayOf(moment, place)).day()];
  const named = <T extends { day: string }>(filter: T | null | undefined) =>
    filter?.day === 'today' ? { ...filter, day: today } : filter;
  return { ...inputs, dayFilter: named(inputs.dayFilter), vibeFilter: named(inputs.vibeFilter) };
}
