import { isDarkMode } from 'app/core/device/color-scheme';
import { toDataURL } from 'qrcode';

/** Draws a QR code as an image address: `ink` on `paper`, the other way round in the phone's dark appearance. */
export function generateQRCode(text: string, ink = '#323232', paper = '#f4f5f8'): Promise<string> {
  const [dark, light] = isDarkMode() ? [paper, ink] : [ink, paper];
  return toDataURL(text, {
    errorCorrectionLevel: 'L',
    type: 'image/webp',
    rendererOpts: { quality: 1 },
    color: { dark, light },
  });
}
