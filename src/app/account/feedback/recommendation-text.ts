import type { User } from 'app/api/models/user';

/** A venue that the guide should list. */
export interface Recommendation {
  title: string;
  location: string;
  details: string;
}

/** The letter that brings a recommendation to the team, with all that they need to answer it. */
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
