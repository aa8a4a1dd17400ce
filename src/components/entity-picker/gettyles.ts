import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

const GAP = 10;

/** Styles of the entity picker's list, whose entries stand in rows or in a grid. */
export const gettyles = ({ colors, space }: Theme, width: number) => {
  const columns = deviceInfoUtil.isPadSize() ? 4 : 3;
  return StyleSheet.create({
    container: {
      minHeight: 50,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    searchBarWrapper: { padding: GAP, backgroundColor: colors.primaryBackgroundColor },
    searchBarContentWrapper: {
      minHeight: 36,
      paddingHorizontal: 12,
      flexDirection: 'row',
      alignItems: 'center',
      borderRadius: 16,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    cellWrapper: {
      height: 50,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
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
