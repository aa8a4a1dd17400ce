/*
 * Draws one row for a kind of charge: its name, a line that says which way the charge works, and
 * at the right a control that the caller passes in. `isTakenOff` decides the direction for that
 * line. The page where amounts are entered calls it too, for its plus or minus sign, so text and
 * sign agree as long as both pass the same `lowersReceived`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { ChargeItem } from '../lines/chargeLines';

interface Props {
  kind: Pick<ChargeItem, 'name' | 'negative'>;
  /** See `SpecialGoodsParams`. */
  lowersReceived?: boolean;
  /** Replaces the line that says whether the kind adds or subtracts. */
  note?: string;
  onPress?(): void;
  /** The control at the right. */
  children: ReactNode;
}

/** Whether a charge of this kind lowers the total, or the amount that is received. */
export const isTakenOff = ({ negative }: Props['kind'], lowersReceived = false) =>
  (String(negative) === '1') !== lowersReceived;

const hints = {
  total: { adds: 'chargeAdds', subtracts: 'chargeSubtracts' },
  received: { adds: 'chargeRaisesReceived', subtracts: 'chargeLowersReceived' },
} as const;

export function ChargeKindRow({ kind, lowersReceived, note, onPress, children }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // With `lowersReceived` the direction flips. A kind whose `negative` is "1" reads
  // `chargeSubtracts` without it, but `chargeRaisesReceived` with it, because `isTakenOff` then
  // gives false.
  const { adds, subtracts } = hints[lowersReceived ? 'received' : 'total'];
  // Without `onPress` the names are a plain `View` and get no button role. The control stays
  // outside this element, so pressing a switch or an input does not also open the kind.
  const Names = onPress ? Pressable : View;
  return (
    <View style={styles.row}>
      <Names style={styles.names} {...(onPress && { onPress, role: 'button' })}>
        <EText numberOfLines={2} style={styles.name}>
          {kind.name}
        </EText>
        <EText style={styles.note}>{note ?? t(isTakenOff(kind, lowersReceived) ? subtracts : adds)}</EText>
      </Names>
      {children}
    </View>
  );
}

/**
 * `flex: 1` gives the names the width that the control leaves, which keeps the controls at the
 * right edge however long a name is.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      ...pageColumn,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    names: { flex: 1, minHeight: 60, justifyContent: 'center', gap: 2, paddingVertical: 8 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
