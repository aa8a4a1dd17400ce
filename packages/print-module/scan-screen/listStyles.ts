/*
 * Builds the styles shared by the device list, the scan view and its headers and rows from the
 * current theme, so that they look alike.
 */
import type { Theme } from '@client/base/theme/theme';
import { StyleSheet } from 'react-native';

/**
 * `marginLeft: 'auto'` in `action` and `end` takes up the free space and pushes them to the right
 * edge, while `flexShrink` lets long names give way. The tag's background appends `1a` to the
 * orange as an alpha of 26/255, about 10%, which requires that theme colour to be a six-digit hex
 * value.
 */
export const getListStyles = ({ colors, fonts, list, space, radius }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    list: { flex: 1 },
    header: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingLeft: space.hSpacingSm,
    },
    heading: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    caption: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    action: {
      minHeight: 44,
      marginLeft: 'auto',
      justifyContent: 'center',
      paddingHorizontal: space.hSpacingSm,
    },
    actionText: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    row: {
      minHeight: list.listHeightMd,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: space.vSpacingXxs,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    chosenRow: { backgroundColor: colors.lightOrangeBackgColor },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    ownName: { color: colors.blueColor, fontWeight: '600' },
    tag: {
      paddingHorizontal: 4,
      borderRadius: radius.radiusXs,
      overflow: 'hidden',
      fontSize: fonts.sizeIcontext,
      color: colors.orangeColor,
      backgroundColor: `${colors.orangeColor}1a`,
    },
    end: { marginLeft: 'auto' },
    icon: { width: 20, height: 20 },
  });
