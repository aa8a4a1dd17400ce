import type { KWImageProps } from '@client/ui/image/KWImage';
import type { ImageStyle, StyleProp } from 'react-native';

export interface KWQRCodeImageProps {
  /** The text that the code holds. A shown picture stays: give the view a key of its own for another code. */
  value?: string;
  size: number;
  /** A small picture in the middle. */
  centerImageSource?: KWImageProps['source'];
  centerImageStyle?: StyleProp<ImageStyle>;
}

export function KWQRCodeImage(_: KWQRCodeImageProps): never {
  throw new Error('KWQRCodeImage is not written yet');
}
