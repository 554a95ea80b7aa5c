type Send = ((...args: unknown[]) => void) & { disablePushState?: boolean };

let send: Send | undefined;

/**
 * Starts Facebook's tracking script ("pixel"). The script sends the page's address with every event, and reads the
 * user's input. So it runs inside an empty page, in an iframe.
 */
export async function startPixel(id: string): Promise<void> {
  const frame = document.createElement('iframe');
  frame.src = 'assets/pixel.html';
  frame.hidden = true;
  const arrived = new Promise((resolve) => (frame.onload = resolve));
  document.body.append(frame);
  await arrived;
  send = (frame.contentWindow as { fbq?: Send } | null)?.fbq;
  if (!send) return;
  // Otherwise the pixel would also count page views automatically.
  send.disablePushState = true;
  send('set', 'autoConfig', false, id);
  send('init', id);
}

export function sendToPixel(kind: 'track' | 'trackCustom', event: string, parameters?: object): void {
  send?.(kind, event, parameters);
}
