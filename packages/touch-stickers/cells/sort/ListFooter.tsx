/*
 * Lists the kinds of function that can be added, under a heading, with a FuncItemCell for each.
 */
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../../contract/useTouchSticker';
import type { ActionType } from '../../stores/ActionType';
import { FuncItemCell } from './FuncItemCell';

/** The functions that the sticker may still get. */
export function ListFooter({
  items,
  onAdd,
}: {
  /**
   * Must not hold a kind twice, as the kind is the row's React key. An empty list leaves the
   * heading above an empty block.
   */
  items: readonly ActionType[];
  /**
   * Reaches the rows unchanged; they get no hasAdd, so their buttons add.
   */
  onAdd(type: ActionType): unknown;
}) {
  const styles = useTouchStickerThemedStyle().sort;
  const { sort } = useTouchStickerConstant();
  return (
    <>
      <EText style={styles.heading}>{sort.canAddTitle}</EText>
      <View style={styles.block}>
        {items.map((type, index) => (
          <FuncItemCell
            key={type}
            type={type}
            isFirst={index === 0}
            isLast={index === items.length - 1}
            onAdd={onAdd}
          />
        ))}
      </View>
    </>
  );
}
