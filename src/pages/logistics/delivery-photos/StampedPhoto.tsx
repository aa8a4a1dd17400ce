import { CapturedImage } from '@client/ui/image/CapturedImage';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CaptureBox, type CaptureProps } from '@/components/capture-box/CaptureBox';

/** The width at which the texts are as large on the photo as on the preview. */
const WIDTH = 540;

/** The texts that are printed on a photo. */
export function Watermark({ lines, style }: { lines: readonly string[]; style?: StyleProp<ViewStyle> }) {
  return (
    <View style={[styles.watermark, style]}>
      {lines.map((line) => (
        <EText key={line} disableScale style={styles.text}>
          {line}
        </EText>
      ))}
    </View>
  );
}

interface StampedPhotoProps extends Omit<CaptureProps, 'isDrawn'> {
  photo: { uri: string; width: number; height: number };
  lines: readonly string[];
}

/** Prints the texts on a photo. Its later siblings must cover it: a browser loads no picture outside the screen. */
export function StampedPhoto({ photo, lines, onGetUri, onError }: StampedPhotoProps) {
  const [isDrawn, setIsDrawn] = useState(false);
  const size = { width: WIDTH, height: Math.round((WIDTH * photo.height) / photo.width) };
  return (
    <CaptureBox isDrawn={isDrawn} onGetUri={onGetUri} onError={onError} style={[styles.covered, size]}>
      <CapturedImage
        source={photo.uri}
        style={size}
        testID="stampedPhoto"
        onLoad={() => setIsDrawn(true)}
        onError={({ error }) => onError(new Error(error))}
      />
      <Watermark lines={lines} style={styles.corner} />
    </CaptureBox>
  );
}

const styles = StyleSheet.create({
  covered: { position: 'absolute', left: 0, top: 0 },
  corner: { position: 'absolute', left: 0, bottom: 0, maxWidth: '100%' },
  watermark: { padding: 16, gap: 4, backgroundColor: '#00000026' },
  // The shadow keeps the text legible on a white wall.
  text: {
    fontSize: 15,
    color: '#ffffff',
    textShadowColor: '#000000',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 4,
  },
});
