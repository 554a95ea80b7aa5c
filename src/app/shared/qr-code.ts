import { toDataURL } from 'qrcode';

/** Draws a QR code as an image address. Many scanners can't read light squares on a dark ground. */
export function generateQRCode(text: string, dark = '#323232', light = '#f4f5f8'): Promise<string> {
  return toDataURL(text, {
    errorCorrectionLevel: 'L',
    type: 'image/webp',
    rendererOpts: { quality: 1 },
    color: { dark, light },
  });
}
