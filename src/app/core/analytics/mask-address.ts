/**
 * Masks the sign-in and invitation codes in an address, so that the address can be logged or sent to other services.
 */
export function maskAddress(address: string): string {
  return address.replace(/([?&#](?:code|state|invite)=)[^&#]*/g, '$1…');
}
