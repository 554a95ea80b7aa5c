import { BarcodeFormat, BarcodeScanner, LensFacing } from '@capacitor-mlkit/barcode-scanning';
import { inCallOrder } from '../in-call-order';
import { phonePlugin } from './played-phone';

/** A code that the camera has read. */
export interface ScannedCode {
  content?: string;
  format: `${BarcodeFormat}`;
}

// Operations run in call order, since a camera can't be stopped while it is starting.
const inTurn = inCallOrder();

/** Scans codes with the camera, whose picture is visible behind the app. */
export const scanner = phonePlugin('Scanner', {
  /** Asks for access to the camera, unless the user has already decided. Returns whether access is granted. */
  async requestPermission(): Promise<boolean> {
    return (await BarcodeScanner.requestPermissions()).camera === 'granted';
  },

  /** Returns the first code that the camera finds. The camera stays on until `stop` is called. */
  scan: () =>
    new Promise<ScannedCode>((resolve, reject) => {
      inTurn(async () => {
        await BarcodeScanner.addListener('barcodesScanned', ({ barcodes: [{ rawValue, format }] }) =>
          resolve({ content: rawValue, format }),
        );
        await BarcodeScanner.addListener('scanError', ({ message }) => reject(new Error(message)));
        await BarcodeScanner.startScan({
          formats: [BarcodeFormat.QrCode, BarcodeFormat.Pdf417],
          lensFacing: LensFacing.Back,
        });
      }).catch(reject);
    }),

  async stop(): Promise<void> {
    await inTurn(async () => {
      await BarcodeScanner.removeAllListeners();
      await BarcodeScanner.disableTorch();
      await BarcodeScanner.stopScan();
    });
  },

  toggleTorch: () => BarcodeScanner.toggleTorch(),
});
