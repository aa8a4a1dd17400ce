/*
 * Builds the list styles for a given theme and window width, with full-width rows and grid cells
 * whose size follows from the column count.
 */
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

const GAP = 10;

/**
 * The list's `numColumns` and the cell width below both use this count; if they differed, the
 * cells would no longer fit their lines.
 */
export const gridColumns = () => (deviceInfoUtil.isPadSize() ? 4 : 3);

/** Styles of the entity picker's list, whose entries are rows or grid cells. */
export const gettyles = ({ colors, space }: Theme, width: number) => {
  const columns = gridColumns();
  // With a width of 360 and three columns a cell is 300 / 3 = 100 wide and 300 / 4.5 ≈ 67 high.
  // Three cells with their left gaps take 330, which leaves 30 at the right.
  return StyleSheet.create({
    container: { flex: 1, minHeight: 50, backgroundColor: colors.primaryGroupBackgroundColor },
    cellWrapper: {
      minHeight: 50,
      paddingHorizontal: space.hSpacingSm,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    cellWrapperMultiCol: {
      width: (width - 60) / columns,
      height: (width - 60) / (columns * 1.5),
      marginLeft: GAP,
      marginTop: GAP,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 8,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
};
