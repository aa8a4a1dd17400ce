/*
 * Draws one row of a permission column: an optional check box, then a name that opens the node.
 * The row keeps no state; both presses pass the item and its level to the caller, and the new
 * state comes back through the item's fields, which `observer` tracks if they are observable.
 */
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { CheckBox } from '../controls/CheckBox';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';

export interface PermissionCellItem {
  name: string;
  /** Without it the row has no check box. */
  checked?: boolean;
  current?: boolean;
  /** A list, even an empty one, shows an arrow. */
  children?: readonly unknown[];
}

export interface PermissionCellActions<Item> {
  /**
   * Gets the item before any change and no new value, so the receiver works out the flip from
   * `item.checked`.
   */
  onCkeckedAll(item: Item, level: number): void;
  onClickName(item: Item, level: number): void;
}

interface PermissionCellProps<Item> extends PermissionCellActions<Item> {
  item: Item;
  /**
   * Zero-based column index, handed back unchanged in both callbacks.
   */
  level?: number;
}

export const PermissionCell = observer(function PermissionCell<Item extends PermissionCellItem>({
  item,
  level = 0,
  onCkeckedAll,
  onClickName,
}: PermissionCellProps<Item>) {
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  // `checked` gets no default because undefined and false differ: false draws an empty box,
  // undefined draws none and indents the name instead.
  const { name, checked, current = false } = item;
  const color = current ? colors.navKeyInfoColor : colors.secondaryInfoColor;
  return (
    <View style={[styles.cell, current && styles.current]}>
      {checked !== undefined && (
        <Pressable
          role="checkbox"
          aria-checked={checked}
          aria-label={name}
          hitSlop={10}
          style={styles.check}
          onPress={() => onCkeckedAll(item, level)}
        >
          <CheckBox checked={checked} size={18} />
        </Pressable>
      )}
      <Pressable
        role="button"
        aria-pressed={current}
        style={[styles.name, checked === undefined && styles.indented]}
        onPress={() => onClickName(item, level)}
      >
        <EText style={[styles.text, { color }]}>{name}</EText>
        {item.children && <IconFont name="open" size={12} color={color} style={styles.arrow} />}
      </Pressable>
    </View>
  );
});

/**
 * A minimum height rather than a fixed one lets a row grow when its name wraps.
 */
const getStyles = ({ colors, fonts, list, space }: KitTheme) =>
  StyleSheet.create({
    cell: {
      minHeight: list.listHeightSm,
      flexDirection: 'row',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    current: { backgroundColor: colors.lightOrangeBackgroundColor },
    check: { justifyContent: 'center', paddingHorizontal: 6 },
    name: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingVertical: 4, paddingRight: 2 },
    indented: { paddingLeft: space.hSpacingSm },
    text: { flex: 1, fontSize: fonts.sizeAssist },
    arrow: { flexShrink: 0 },
  });
