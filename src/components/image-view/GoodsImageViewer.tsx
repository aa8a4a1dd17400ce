import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { PhotoPager } from '@client/ui/photo-browser/PhotoPager';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SpuCaption } from './media';
import { SpuInfo } from './SpuInfo';

interface GoodsImageViewerProps {
  images: readonly { url: string }[];
  defaultIndex?: number;
  spuInfo?: SpuCaption;
  /** Called when an image is tapped. */
  onClick?(): void;
}

/** A pager for a style's images, without the image browser's buttons. Fills its parent. */
export function GoodsImageViewer({ images, defaultIndex = 0, spuInfo, onClick }: GoodsImageViewerProps) {
  const [activeIndex, setActiveIndex] = useState(defaultIndex);
  const { width } = useWindowDimensions();
  const { bottom } = useInsets();
  const photos = useMemo(() => images.map(({ url }) => url), [images]);
  return (
    <View style={styles.viewer}>
      <PhotoPager photos={photos} initial={defaultIndex} onTurn={setActiveIndex} onTap={onClick} />
      <SpuInfo
        spuInfo={spuInfo}
        activeIndex={activeIndex}
        spuNameContainerStyle={{ position: 'absolute', left: 0, bottom: 70 + bottom, width }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ viewer: { flex: 1, backgroundColor: '#000000' } });
