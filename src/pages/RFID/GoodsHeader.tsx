/*
 * Draws a goods summary: the picture at the left, then name, code and the text of colours and
 * sizes. It is purely presentational, and name and code may be missing while the caller is still
 * loading them.
 */
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { useStyles } from '@/theme/withPropsStyles';

interface GoodsHeaderProps {
  name?: string;
  code?: string;
  /** The colours and sizes. */
  skuText: string;
  imagesrc?: string;
  /** The style's pictures, for want of `imagesrc`. */
  fileid?: string;
  /** With them a press on the picture opens the viewer. */
  largeImages?: readonly string[];
}

/**
 * Placed after `styles.picture` in the style array, so this size wins over one set there.
 */
const PICTURE = { width: 72, height: 72 };

/**
 * An empty `imagesrc` counts as missing, so the picture then comes from `fileid`.
 */
export function GoodsHeader({ name, code, skuText, imagesrc, fileid, largeImages }: GoodsHeaderProps) {
  const styles = useStyles(getRfidStyles);
  return (
    <View style={styles.row}>
      <ImageView
        {...(imagesrc ? { source: { uri: imagesrc } } : { docIDs: fileid })}
        urlsBig={largeImages}
        disabled={!largeImages?.length}
        style={[styles.picture, PICTURE]}
      />
      <View style={styles.fill}>
        <EText style={styles.text}>{name}</EText>
        <EText style={styles.fact}>{code}</EText>
        <EText numberOfLines={2} style={styles.name}>
          {skuText}
        </EText>
      </View>
    </View>
  );
}
