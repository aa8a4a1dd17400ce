/*
 * Shows a style's images in a swipeable pager on black, with a caption and an optional save button
 * on top. The pager reports each turn, and the index kept here then selects both the caption's
 * colour and the URL handed to `onSave`. The caption sits 70 above the bottom inset, and the
 * button starts at the top inset.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { PhotoPager } from '@client/vek-component/photo-browser/PhotoPager';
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
  /** Adds a button that saves the image shown. */
  onSave?(url: string): void;
}

/** A pager for a style's images, without the image browser's buttons. Fills its parent. */
export function GoodsImageViewer({
  images,
  defaultIndex = 0,
  spuInfo,
  onClick,
  onSave,
}: GoodsImageViewerProps) {
  // Starts at the same index as the pager, so the caption and the save button match the first
  // image before any turn. A later change of `defaultIndex` doesn't reset it.
  const [activeIndex, setActiveIndex] = useState(defaultIndex);
  const { width } = useWindowDimensions();
  const { t } = useTranslation();
  const { top, bottom } = useInsets();
  // Keeps the same array between renders while `images` is unchanged, so a turn doesn't hand the
  // pager a new list.
  const photos = useMemo(() => images.map(({ url }) => url), [images]);
  return (
    <View style={styles.viewer}>
      <PhotoPager photos={photos} initial={defaultIndex} onTurn={setActiveIndex} onTap={onClick} />
      <SpuInfo
        spuInfo={spuInfo}
        activeIndex={activeIndex}
        spuNameContainerStyle={{ position: 'absolute', left: 0, bottom: 70 + bottom, width }}
      />
      {onSave && (
        <View style={[styles.save, { top }]}>
          <HeaderIcon
            name="export"
            label={t('saveImage')}
            color="#ffffff"
            onPress={() => onSave(photos[activeIndex]!)}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  viewer: { flex: 1, backgroundColor: '#000000' },
  save: { position: 'absolute', right: 4, borderRadius: 22, backgroundColor: 'rgba(0, 0, 0, 0.55)' },
});
