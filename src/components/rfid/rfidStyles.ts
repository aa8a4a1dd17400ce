import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

/** The rows and texts that all RFID pages are made of. */
export const getRfidStyles = ({ colors, fonts, space, radius }: Theme) =>
  StyleSheet.create({
    fill: { flex: 1 },
    grow: { flexGrow: 1 },
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    columns: { flex: 1, flexDirection: 'row' },
    centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: space.hSpacingMd },
    padded: { padding: space.hSpacingSm, gap: 8 },
    row: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 6,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    inline: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
    tinted: { backgroundColor: colors.lightOrangeBackgroundColor },
    picture: { width: 44, height: 44, borderRadius: radius.radiusXs },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    centred: { textAlign: 'center' },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    link: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    fault: { fontSize: fonts.sizeAssist, color: colors.dangerColor },
    figure: {
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
  });
