/** The address without the secrets of a sign-in or an invitation; fit for log lines and for outside services. */
export function maskAddress(address: string): string {
  return address.replace(/([?&#](?:code|state|invite)=)[^&#]*/g, '$1…');
}
