const days = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];

/**
 * A week from a text with a word for each day, Monday first, or with one word for all of them: "17-1.5" (until half
 * past one at night), "closed", "allday", or "-" for a day that nobody has filled in.
 */
export function openHours(text: string, [onWeekdays, atWeekends]: [string, string]) {
  const words = text.split(' ');
  const week = days.map((day, index) => {
    const vibe = ['friday', 'saturday'].includes(day) ? atWeekends : onWeekdays;
    return [day, dayHours(words[index % words.length], vibe)];
  });
  return Object.fromEntries(week);
}

function dayHours(word: string, vibe: string) {
  if (word === '-') return null;
  if (word === 'closed') return { closed: true, fullDay: false };
  if (word === 'allday') return { closed: false, fullDay: true, vibe };
  const [open, close] = word.split('-').map((hour) => Number(hour) % 24);
  return { open, close, closed: false, fullDay: false, vibe };
}
