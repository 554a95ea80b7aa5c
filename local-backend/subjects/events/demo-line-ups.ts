/*
 * Turns short lists of slots into the line-up of a stage, working out dates and clock times from
 * days and hours.
 */
import { artists } from '../artists/demo.ts';
import { inDays } from '../shared/demo-dates.ts';
import { slugOf } from '../shared/demo-words.ts';
import { clock } from './demo-event.ts';

export type Slot = [day: number, from: number, to: number, title: string, more?: object];

/** Creates the line-up of a stage. A slot with an artist's name links to the artist. */
export function lineUp(id: number, title: string, slots: Slot[], more: object = {}) {
  return {
    id: `${id}`,
    title,
    description: '',
    hideTimes: false,
    timeslots: slots.map(([day, from, to, name, more], index) => {
      // The title has to match exactly. Without a match, the artist's fields stay undefined and
      // the picture is named after the slot.
      const artist = artists.find((candidate) => candidate.title === name);
      // Ids leave room for 100 slots per stage: the second slot of stage 51 gets 5101.
      return {
        id: `${id * 100 + index}`,
        title: name,
        description: artist?.description,
        startDate: inDays(day, from).toISOString(),
        endDate: inDays(to < from ? day + 1 : day, to).toISOString(),
        startTime: clock(from),
        endTime: clock(to),
        artistId: artist?.id,
        genres: artist?.genres,
        image: artist?.images[0] ?? `stage ${slugOf(name)}.jpg`,
        ...more,
      };
    }),
    ...more,
  };
}
