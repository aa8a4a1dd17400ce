/*
 * Lays out a partner in one row: avatar, then name with status chips and a note, then the balance
 * if one was given. The amount and its title come from balanceFigure, which drops the sign, so the
 * colour is chosen here from the raw balance string.
 */
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CustomerAvatar } from '@/components/customer-avatar/CustomerAvatar';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import type { CellTag } from '@/components/table-list-cell/TableListCellItem';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { balanceFigure } from './PartnerListStore';

export interface PartnerSummaryProps {
  name: string;
  tags?: readonly CellTag[];
  /** The line under the name. */
  note?: ReactNode;
  /** Negative for a debt. Omit it for a user who may not see it. */
  balance?: string;
}

/** A customer's or provider's badge, name and balance. */
export function PartnerSummary({ name, tags = [], note, balance }: PartnerSummaryProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Only undefined leaves the balance out; '0' is still shown. For '-120.5' the figure is the
  // money text of 120.5 under the title for debt, in red. '35' is titled as a balance, in green,
  // and '0' has the same title but keeps the neutral colour, as neither comparison holds.
  const figure = balance === undefined ? undefined : balanceFigure(balance);
  return (
    <View style={styles.summary}>
      <CustomerAvatar name={name} bgColor={colors.grayColor} titleColor={colors.secondaryInfoColor} />
      <View style={styles.who}>
        <View style={styles.nameLine}>
          <EText numberOfLines={1} style={styles.name}>
            {name}
          </EText>
          <StatusChips tags={tags} />
        </View>
        <EText numberOfLines={2} style={styles.note}>
          {note}
        </EText>
      </View>
      {figure && (
        <View style={styles.balance}>
          <EText
            style={[styles.figure, Number(balance) < 0 && styles.debt, Number(balance) > 0 && styles.credit]}
          >
            {figure.titleValue}
          </EText>
          <EText style={styles.note}>{figure.title}</EText>
        </View>
      )}
    </View>
  );
}

/**
 * The middle column takes the free width, so the balance keeps its own and stays at the right. A
 * long name shrinks to one line, and chips that don't fit beside it wrap below.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    summary: { flex: 1, flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
    who: { flex: 1, gap: 2 },
    nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    balance: { alignItems: 'flex-end', gap: 2 },
    figure: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.secondaryInfoColor },
    debt: { color: colors.redColor },
    credit: { color: colors.greenColor },
  });
