import type { Id } from '@client/contract/session';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { fontScaleUtil } from '../text/fontScaleUtil';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import { PermissionCell, type PermissionCellActions, type PermissionCellItem } from './PermissionCell';

/** Below this width the words of a name would break, so the columns scroll sideways instead. */
const LEAST_COLUMN_WIDTH = 118;

interface PermissionColumnsProps<Item> extends PermissionCellActions<Item> {
  /** One list per level. An undefined list is an empty column. */
  columns: readonly (readonly Item[] | undefined)[];
  width?: number;
}

/** The levels of a tree side by side, in columns of equal width. */
export const PermissionColumns = observer(function PermissionColumns<
  Item extends PermissionCellItem & { id: Id },
>({ columns, width, ...actions }: PermissionColumnsProps<Item>) {
  const styles = useKitStyles(getStyles);
  const frame = useRef<ScrollView>(null);
  const minWidth = fontScaleUtil.withSettingsFont(LEAST_COLUMN_WIDTH) * columns.length;
  return (
    <ScrollView
      ref={frame}
      horizontal
      // Brings a fourth column into view when it appears.
      onContentSizeChange={() => columns.length > 3 && frame.current?.scrollToEnd()}
      style={[styles.frame, { width }]}
      contentContainerStyle={[styles.row, { minWidth }]}
    >
      {columns.map((items = [], level) => (
        // A new key resets the scroll position when the column shows other nodes.
        <ScrollView
          key={[level, items[0]?.id].join()}
          showsVerticalScrollIndicator={false}
          style={styles.column}
        >
          {items.map((item) => (
            <PermissionCell key={item.id} item={item} level={level} {...actions} />
          ))}
        </ScrollView>
      ))}
    </ScrollView>
  );
});

const getStyles = ({ colors }: KitTheme) =>
  StyleSheet.create({
    frame: { flex: 1 },
    row: { width: '100%' },
    column: { flex: 1, borderRightWidth: StyleSheet.hairlineWidth, borderRightColor: colors.divideLineColor },
  });
