/** Takes out of all texts of a report what stands behind an address: it can hold the keys to a sign-in. */
export function removeQueries(report: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(report)) {
    if (typeof value === 'string') report[name] = value.replace(/[?#][^\s"'?#]*=[^\s"']*/g, '');
    else if (typeof value === 'object' && value) removeQueries(value as Record<string, unknown>);
  }
}
