import { isDarkMode } from 'app/core/device/color-scheme';
import { toDataURL } from 'qrcode';

const [ink, paper] = ['#323232', '#f4f5f8'];

/** Draws a QR code as an image address, in the colours of the phone's appearance. */
export function generateQRCode(text: string): Promise<string> {
  const [dark, light] = isDarkMode() ? [paper, ink] : [ink, paper];
  return toDataURL(text, {
    errorCorrectionLevel: 'L',
    type: 'image/webp',
    rendererOpts: { quality: 1 },
    color: { dark, light },
  });
}
