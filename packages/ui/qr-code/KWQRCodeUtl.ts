import { files } from '@client/platform/files';
import { PixelRatio } from 'react-native';

/** Pictures of QR codes as files, to be shown, shared or printed. */
export const KWQRCodeUtl = {
  /** Writes the code of a text, `size` points wide, and gives the file's address. */
  async createQRCode(text: string, size: number, fileName: string): Promise<string> {
    const { drawQRCode } = await import('./drawQRCode');
    return files.writeTemporary(fileName, await drawQRCode(text, PixelRatio.getPixelSizeForLayoutSize(size)));
  },

  /** A file name that no other code has. */
  newFileName: (): string => `qrcode_${Date.now().toString(36)}${Math.random().toString(36).slice(3)}.png`,
};
