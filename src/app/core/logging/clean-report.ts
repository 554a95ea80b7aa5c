/**
 * Removes private data from all texts of an error report. Deletes the parameters of addresses, which can contain
 * sign-in codes. Replaces the addresses of pages by their patterns, such as "/place/:id", to remove the ids.
 */
export function cleanReport(report: Record<string, unknown>, patterns: Map<string, string>): void {
  for (const [name, value] of Object.entries(report)) {
    if (typeof value === 'string') report[name] = hidePages(value, patterns).replace(/[?#][^\s"'?#]*=[^\s"']*/g, '');
    else if (typeof value === 'object' && value) cleanReport(value as Record<string, unknown>, patterns);
  }
}

function hidePages(text: string, patterns: Map<string, string>): string {
  // Replace the longest addresses first, since one address may begin with another.
  const known = [...patterns].sort(([a], [b]) => b.length - a.length);
  return known.reduce((hidden, [address, pattern]) => hidden.replaceAll(address, pattern), text);
}
