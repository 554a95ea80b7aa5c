// GraphQL fields that the first search for places needs when the app starts. They have a file of their own, so that
// the rest of `selections` isn't downloaded at the start.

export const address = 'streetNameNumber addressLine1 addressLine2 addressLine3 city province country postcode';

export const video = 'key state duration thumbnail types updatedAt';

export const openHours = everyDay('open close closed fullDay vibe');

export const openHoursWithWaits = everyDay('open close closed fullDay vibe walkInWaitTimeInMins');

function everyDay(hours: string): string {
  const days = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];
  return days.map((day) => `${day} { ${hours} }`).join(' ');
}
