import { files } from '@client/platform/files';
import { PixelRatio } from 'react-native';

/** QR codes as image files, for display, sharing or printing. */
export const KWQRCodeUtl = {
  /** Writes a QR code `size` points wide and returns the file's URI. */
  async createQRCode(text: string, size: number, fileName: string): Promise<string> {
    const { drawQRCode } = await import('./drawQRCode');
    return files.writeTemporary(fileName, await drawQRCode(text, PixelRatio.getPixelSizeForLayoutSize(size)));
  },

  /** A unique file name. */
  newFileName: (): string => `qrcode_${Date.now().toString(36)}${Math.random().toString(36).slice(3)}.png`,
};
