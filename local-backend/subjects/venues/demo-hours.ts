const days = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];

/**
 * Creates the opening hours of a week from text: one word for each day, starting with Monday, or one word for all
 * days. "17-1.5" is 5pm to 1:30am, "allday" is open all day, and "-" means that the hours are unknown.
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
