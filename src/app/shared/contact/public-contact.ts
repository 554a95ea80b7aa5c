import { environment } from 'environments/environment';

export interface Contacts {
  websiteUrl?: string | null;
  phone?: string | null;
  email?: string | null;
}

/** Whether guests can reach a venue or organiser itself: an address at the operator's own domain is no such way. */
export function hasPublicContact({ websiteUrl, phone, email }: Contacts): boolean {
  return !!(websiteUrl || phone || (email && !email.endsWith(`@${environment.operatorMailDomain}`)));
}
