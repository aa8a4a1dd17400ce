/*
 * Shows a sticker as a radio cell with its name, shop and functions, while the caller keeps the
 * selection.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, View } from 'react-native';
import type { Sticker } from '../contract/records';
import { useTouchStickerThemedStyle } from '../contract/useTouchSticker';

interface TouchStickerCellProps {
  item: Sticker;
  isSelected?: boolean;
  /**
   * Gets the sticker itself, so a list can give all its cells the same handler.
   */
  onPress(item: Sticker): void;
}

/** A sticker to choose. */
export function TouchStickerCell({ item, isSelected = false, onPress }: TouchStickerCellProps) {
  // Function titles are joined by a bare comma, as in "Wifi,Menu", and a sticker without funcs
  // leaves that text empty. The icon takes a colour rather than a style, so only the color of the
  // chosen or shop style is used for it.
  const styles = useTouchStickerThemedStyle().touchStickerSelection;
  return (
    <Pressable role="radio" aria-checked={isSelected} style={styles.cell} onPress={() => onPress(item)}>
      <View style={styles.line}>
        <EText numberOfLines={1} style={styles.name}>
          {item.name}
        </EText>
        <EText numberOfLines={1} style={styles.shop}>
          {item.shopName}
        </EText>
      </View>
      <View style={styles.line}>
        <EText numberOfLines={1} style={styles.funcs}>
          {item.funcs?.map(({ title }) => title).join()}
        </EText>
        <IconFont
          name={isSelected ? 'checkboxChecked' : 'checkboxUncheck'}
          size={18}
          color={isSelected ? styles.chosen.color : styles.shop.color}
        />
      </View>
    </Pressable>
  );
}
