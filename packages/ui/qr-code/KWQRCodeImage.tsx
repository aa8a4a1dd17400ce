import { files } from '@client/platform/files';
import { useEffect, useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View } from 'react-native';
import { CapturedImage } from '../image/CapturedImage';
import type { ImageSource } from '../image/useImageUrl';
import { KWQRCodeUtl } from './KWQRCodeUtl';

export interface KWQRCodeImageProps {
  /** The text to encode. The image is generated once, so change the component's key to show another code. */
  value?: string;
  /** Side of the square. */
  size: number;
  /** A small image in the centre. */
  centerImageSource?: ImageSource;
  centerImageStyle?: StyleProp<ImageStyle>;
  /** Called when the code is visible and a capture of the view includes it. */
  onDrawn?(): void;
}

/** A QR code, generated once into a file that is deleted on unmount. */
export function KWQRCodeImage(props: KWQRCodeImageProps) {
  const { value, size, centerImageSource, centerImageStyle, onDrawn } = props;
  const [uri, setUri] = useState<string>();
  const [content, setContent] = useState(value);
  if (!content && value) setContent(value);

  useEffect(() => {
    if (!size || !content) return;
    let isShown = true;
    let made: string | undefined;
    const remove = () => made && files.remove(made).catch(() => {});
    KWQRCodeUtl.createQRCode(content, size, KWQRCodeUtl.newFileName()).then(
      (address) => {
        made = address;
        if (isShown) setUri(address);
        else remove();
      },
      (error) => kwlog(`QR code failed: ${error}`),
    );
    return () => {
      isShown = false;
      remove();
    };
  }, [content, size]);

  return (
    <View style={{ width: size, height: size }}>
      {uri && (
        <CapturedImage source={uri} style={StyleSheet.absoluteFill} contentFit="contain" onLoad={onDrawn} />
      )}
      {uri && centerImageSource && (
        <View style={styles.middle} pointerEvents="none">
          <View style={styles.frame}>
            <CapturedImage source={centerImageSource} style={[styles.picture, centerImageStyle]} />
          </View>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  frame: {
    overflow: 'hidden',
    borderWidth: 1.5,
    borderRadius: 4,
    borderColor: '#ffffff',
    backgroundColor: '#ffffff',
  },
  picture: { width: 50, height: 50 },
});
