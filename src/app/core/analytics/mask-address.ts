/** The address without what a sign-in hands back in it; fit for log lines and for outside services. */
export function maskAddress(address: string): string {
  return address.replace(/([?&#](?:code|state)=)[^&#]*/g, '$1…');
}
