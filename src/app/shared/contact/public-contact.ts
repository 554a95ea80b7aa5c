import { environment } from 'environments/environment';

export interface Contacts {
  websiteUrl?: string | null;
  phone?: string | null;
  email?: string | null;
}

/**
 * Whether a venue or organiser can be contacted directly. An email address at the app operator's domain doesn't
 * count.
 */
export function hasPublicContact({ websiteUrl, phone, email }: Contacts): boolean {
  return !!(websiteUrl || phone || (email && !email.endsWith(`@${environment.operatorMailDomain}`)));
}
