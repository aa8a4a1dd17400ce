/*
 * Draws a card with a total in its title and one cell for each kind of operation below. It does no
 * adding up: the caller passes the total along with the rows and has to keep the two in step.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { SummaryRow } from '@client/contract/billHistory';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface SummaryCardProps {
  title: string;
  total: number;
  /**
   * When missing, an empty list is used and the title stands alone.
   */
  rows?: readonly SummaryRow[];
}

/** How often a bill was printed or shared, in all and by kind. */
export function SummaryCard({ title, total, rows = [] }: SummaryCardProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // `total` is also passed as `count`, so that the suffix can fit the number. `opType` is the key
  // of a cell and must not occur twice in `rows`.
  return (
    <View style={styles.card} testID="history-summary">
      <EText style={styles.title}>
        {t('labelValue', { label: title, value: `${total}${t('timesSuffix', { count: total })}` })}
      </EText>
      <View style={styles.cells}>
        {rows.map(({ opType, opTypeDesc, opCount }) => (
          <View key={opType} style={styles.cell}>
            <EText style={styles.label}>{opTypeDesc}</EText>
            <EText style={styles.count}>{opCount}</EText>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * The cells share the width equally and stretch to the same height. `space-between` puts each
 * count at the bottom, so the counts line up even if one label wraps.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: { gap: 8, marginTop: 8, padding: space.hSpacingSm, backgroundColor: colors.primaryBackgroundColor },
    title: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    cells: { flexDirection: 'row', gap: 8 },
    cell: { flex: 1, justifyContent: 'space-between' },
    label: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    count: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.navKeyInfoColor },
  });
