import { camera } from '@client/platform/camera';

export const KWQRScanner = {
  /** Calls back with the text of the first code in an image file, or with nothing. */
  async convertImageToQRCode(uri: string, callback: (text: string | undefined) => unknown): Promise<void> {
    const [text] = await camera.readCodes(uri).catch((error) => {
      kwlog(`convertImageToQRCode error: ${error}`);
      return [];
    });
    await callback(text);
  },
};
