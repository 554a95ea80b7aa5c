import type { User } from 'app/api/models/user';

/** A venue that a user would like to see in the app. */
export interface Recommendation {
  title: string;
  location: string;
  details: string;
}

/** The text that recommends a venue to the team, with the user's contact details for a reply. */
export function recommendationText(user: User, { title, location, details }: Recommendation): string {
  const { id, firstName, lastName, email, phone } = user;
  return [
    `Zelk Trovane User ID: ${id}`,
    `User Name: ${firstName ?? ''} ${lastName ?? ''}`,
    `User Email/Phone: ${email ?? ''}/${phone ?? ''}`,
    `Place Recommendation: ${title} in ${location || 'NO LOCATION PROVIDED'}. `,
    `Feedback Details: ${details}`,
  ].join('\n\n');
}
