import type { EmailOptions } from 'app/core/device/email';

/** The draft of an e-mail in which the user asks the venue for a table. */
export function bookingEnquiry(address: string | null | undefined): EmailOptions {
  return {
    to: address ? [address] : [],
    subject: 'Booking Enquiry From Zelk Trovane',
    body: 'Hello, <br> I would like to enquire about a table...',
    isHtml: true,
  };
}
