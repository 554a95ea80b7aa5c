/** The address without what a sign-in hands back in it or lets friends join a list; fit for log lines and outside services. */
export function maskAddress(address: string): string {
  return address.replace(/([?&#](?:code|state|invite)=)[^&#]*/g, '$1…');
}
