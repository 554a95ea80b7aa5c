import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dayOf } from 'app/core/utils/helpers/place-clock';
import { weekdays } from 'app/core/utils/helpers/weekday';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import type { PlaceSearchInputs } from './place-search.model';

/** Whether the same search finds other venues at another time. */
export const dependsOnTime = ({ openNow, dayFilter, vibeFilter }: PlaceSearchInputs) =>
  !!(openNow || dayFilter || vibeFilter);

/**
 * Puts the weekday in the place of "today", by the clock where the search looks: whoever is out after midnight looks
 * for this night, which belongs to the evening before. Only a search that depends on the time waits until that clock is
 * known.
 */
export async function withWeekday(
  inputs: PlaceSearchInputs,
  place: Place,
  moment = new Date(),
): Promise<PlaceSearchInputs> {
  if (!dependsOnTime(inputs)) return inputs;
  await zonesKnown();
  const today = weekdays[dayjs(dayOf(moment, place)).day()];
  const named = <T extends { day: string }>(filter: T | null | undefined) =>
    filter?.day === 'today' ? { ...filter, day: today } : filter;
  return { ...inputs, dayFilter: named(inputs.dayFilter), vibeFilter: named(inputs.vibeFilter) };
}
