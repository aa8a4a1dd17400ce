/*
 * Shows a shop as a radio row, while the caller keeps the selection.
 */
import { EText } from '@client/vek-component/text/EText';
import { Pressable, View } from 'react-native';
import type { Shop } from '../contract/records';
import { useTouchStickerThemedStyle } from '../contract/useTouchSticker';

interface ShopItemCellProps {
  item: Shop;
  /**
   * Adds the style of the block's edge; a sole row is both first and last and gets both styles.
   */
  isFirst: boolean;
  isLast: boolean;
  /**
   * Drives the dot and aria-checked alike, so sight and screen reader agree.
   */
  isSelected: boolean;
  onPress(): void;
}

export function ShopItemCell({ item, isFirst, isLast, isSelected, onPress }: ShopItemCellProps) {
  const styles = useTouchStickerThemedStyle().shopSelection;
  return (
    <Pressable
      role="radio"
      aria-checked={isSelected}
      style={[styles.row, isFirst && styles.firstRow, isLast && styles.lastRow]}
      onPress={onPress}
    >
      <EText style={styles.name}>{item.name}</EText>
      <View style={[styles.radio, isSelected && styles.radioSelected]}>
        {isSelected && <View style={styles.dot} />}
      </View>
    </Pressable>
  );
}
