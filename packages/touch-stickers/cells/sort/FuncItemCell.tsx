/*
 * Shows a kind of function as a row: a button that removes or adds it, its icon, its label, and
 * then the caller's children. hasAdd alone decides the button's icon, colour, spoken label and
 * callback, so these cannot disagree. DragFuncItemCell sets it and adds a drag icon; ListFooter
 * leaves it out.
 */
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../../contract/useTouchSticker';
import { ThrottleButton } from '../../controls/ThrottleButton';
import { type ActionType, ActionTypeIcon, ActionTypeLabels } from '../../stores/ActionType';

export interface FuncItemCellProps {
  type: ActionType;
  isFirst: boolean;
  isLast: boolean;
  /** The sticker has the function: the row offers to remove it, otherwise to add it. */
  hasAdd?: boolean;
  /**
   * Called only with hasAdd set; if it is absent, the press does nothing.
   */
  onDelete?(type: ActionType): unknown;
  /**
   * The counterpart for a row without hasAdd.
   */
  onAdd?(type: ActionType): unknown;
  children?: ReactNode;
}

/** A kind of function in the list of those that a sticker has or may get. */
export function FuncItemCell({
  type,
  isFirst,
  isLast,
  hasAdd,
  onDelete,
  onAdd,
  children,
}: FuncItemCellProps) {
  const styles = useTouchStickerThemedStyle().sort;
  const { common } = useTouchStickerConstant();
  // Also ends the button's aria-label, since the icon alone would not tell a screen reader which
  // function the button acts on.
  const label = ActionTypeLabels[type];
  return (
    <View style={[styles.row, isFirst && styles.firstRow, isLast && styles.lastRow]}>
      <ThrottleButton
        aria-label={`${hasAdd ? common.deleteBtnTitle : common.addBtnTitle} ${label}`}
        hitSlop={10}
        onPress={() => (hasAdd ? onDelete?.(type) : onAdd?.(type))}
      >
        <IconFont
          name={hasAdd ? 'minus' : 'add'}
          size={20}
          color={hasAdd ? styles.deleteIcon.color : styles.addIcon.color}
        />
      </ThrottleButton>
      <IconFont name={ActionTypeIcon[type]} size={24} color={styles.label.color} />
      <EText numberOfLines={2} style={styles.label}>
        {label}
      </EText>
      {children}
    </View>
  );
}
