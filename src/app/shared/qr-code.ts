import { toDataURL } from 'qrcode';

/**
 * Returns a QR code as an image address. The squares should be darker than the background: many scanners can't read
 * light squares on a dark background.
 */
export function generateQRCode(text: string, dark = '#323232', light = '#f4f5f8'): Promise<string> {
  return toDataURL(text, {
    errorCorrectionLevel: 'L',
    type: 'image/webp',
    rendererOpts: { quality: 1 },
    color: { dark, light },
  });
}
