/*
 * Renders one cell that opens its function directly when it holds a single item, and otherwise
 * shows a folder preview. Pressing a folder measures the cell on screen and passes its centre to
 * the store, which shows the popup there.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type CellLayout, FunctionCell, useCellLayout } from './FunctionCell';
import { FUNCTION_ICON_SIZE, FunctionIcon } from './FunctionIcon';
import type { Folder } from './FunctionsItemModal';
import { FunctionsItemStore } from './FunctionsItemStore';
import { openFunctionItem } from './handleFunctionItemClick';

/**
 * Four icons fill the folder tile; further items appear only in the popup.
 */
const PREVIEWED = 4;

interface FunctionsItemProps extends Folder, Partial<CellLayout> {
  disabled?: boolean;
}

/** A cell of the home's grid: one function, or a folder of several. */
export function FunctionsItem({ name, items, width, fontSize, disabled }: FunctionsItemProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const store = useGlobalData(FunctionsItemStore);
  const cell = useRef<View>(null);
  // A fallback for callers that pass no `width` or `fontSize`: four columns give 25%, with the
  // text fitted to this name alone. As a hook it has to run before the early return below.
  const layout = useCellLayout([name], { columns: 4 });
  const common = { name, disabled, width: width ?? layout.width, fontSize: fontSize ?? layout.fontSize };
  const [first] = items;
  if (!first) return null;
  if (items.length === 1) {
    return (
      <FunctionCell {...common} testID={`home_${first.key}_btn`} onPress={() => openFunctionItem(first)}>
        <FunctionIcon source={first.source} />
      </FunctionCell>
    );
  }
  // Measured at the press, because scrolling may have moved the cell since it was drawn. A cell 90
  // wide at x = 20 gives a centre of 65.
  const open = () =>
    cell.current?.measureInWindow((x, y, cellWidth, cellHeight) =>
      store.open({ name, items }, { x: x + cellWidth / 2, y: y + cellHeight / 2 }),
    );
  return (
    <FunctionCell {...common} ref={cell} onPress={open}>
      <View style={styles.folder}>
        {items.slice(0, PREVIEWED).map(({ key, source = 'grid' }) => (
          <IconFont key={key} name={source} size={18} color={colors.navKeyInfoColor} />
        ))}
      </View>
    </FunctionCell>
  );
}

/**
 * The padding leaves 44 - 2 × 4 = 36 inside, exactly two icons of 18 per row, so four form a 2 × 2
 * block.
 */
const getStyles = ({ radius }: Theme) =>
  StyleSheet.create({
    folder: {
      width: FUNCTION_ICON_SIZE,
      height: FUNCTION_ICON_SIZE,
      flexDirection: 'row',
      flexWrap: 'wrap',
      padding: 4,
      borderRadius: radius.radiusCard,
      backgroundColor: '#eee',
    },
  });
