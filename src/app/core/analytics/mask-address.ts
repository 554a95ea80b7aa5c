/**
 * Masks the codes of a sign-in or an invitation in an address, which can then be logged or sent to other services.
 */
export function maskAddress(address: string): string {
  return address.replace(/([?&#](?:code|state|invite)=)[^&#]*/g, '$1…');
}
