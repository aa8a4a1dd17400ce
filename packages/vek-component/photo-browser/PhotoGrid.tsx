import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { KWImage } from '@client/ui/image/KWImage';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { OverlayMark } from './overlayButtons';
import type { BrowserPhoto } from './PhotoBrowser';

interface PhotoGridProps {
  photos: readonly BrowserPhoto[];
  /** Height of the top bar. */
  top: number;
  onMark?(photo: BrowserPhoto): void;
  onOpen(index: number): void;
}

const LEAST_SIDE = 120;

export function PhotoGrid({ photos, top, onMark, onOpen }: PhotoGridProps) {
  const { width } = useWindowDimensions();
  const columns = Math.max(3, Math.floor(width / LEAST_SIDE));
  const side = width / columns;
  return (
    <FlatList
      key={columns}
      data={photos}
      extraData={photos.filter(({ selected }) => selected).length}
      numColumns={columns}
      keyExtractor={(_, index) => String(index)}
      contentContainerStyle={{ paddingTop: top }}
      renderItem={({ item, index }) => (
        <View style={[styles.cell, { width: side, height: side }]}>
          <Pressable accessibilityRole="imagebutton" style={styles.photo} onPress={() => onOpen(index)}>
            <KWImage source={item.photo} style={styles.photo} />
          </Pressable>
          {onMark && <OverlayMark isOn={item.selected} style={styles.mark} onPress={() => onMark(item)} />}
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({
  cell: { padding: 1 },
  photo: { flex: 1 },
  mark: { position: 'absolute', top: 0, right: 0 },
});
