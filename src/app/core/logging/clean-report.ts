/**
 * Takes out of all texts of a report what stands behind an address, which can hold the keys to a sign-in, and changes
 * the addresses of pages into their patterns, which don't tell whose page it was.
 */
export function cleanReport(report: Record<string, unknown>, patterns: Map<string, string>): void {
  for (const [name, value] of Object.entries(report)) {
    if (typeof value === 'string') report[name] = hidePages(value, patterns).replace(/[?#][^\s"'?#]*=[^\s"']*/g, '');
    else if (typeof value === 'object' && value) cleanReport(value as Record<string, unknown>, patterns);
  }
}

function hidePages(text: string, patterns: Map<string, string>): string {
  // The longest first: one address may begin with another.
  const known = [...patterns].sort(([a], [b]) => b.length - a.length);
  return known.reduce((hidden, [address, pattern]) => hidden.replaceAll(address, pattern), text);
}
