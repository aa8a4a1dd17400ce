/*
 * Draws the list of scanned lines, or a hint when there are none. The caller decides the order and
 * passes the bill's current lines, so a row shows the whole quantity of its line and not just the
 * last scan. Rows are memoized on the line object and observe nothing themselves, which means a
 * changed line has to arrive as a new object.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { memo } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { type BillLine } from '@/billing/lines/billLine';
import { baseQuantity } from '@/billing/money/lineAmount';
import { uniCodesOf } from '@/core/scan/uniCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The lines that were scanned, each with the pieces that the bill now has of it. */
export function ScannedLines({ lines }: { lines: readonly BillLine[] }) {
  const { t } = useTranslation();
  // With three lines the keys are 3, 2 and 1. A fourth scan on top gets key 4 and the others keep
  // theirs, so their rows are not rebuilt. The key stands for a place and not for a line: when an
  // older line moves to the top, the places it passes receive other lines and are drawn again.
  return (
    <FlatList
      data={lines}
      // Counted from the end, so that a new first line leaves the other rows alone.
      keyExtractor={(_, index) => String(lines.length - index)}
      renderItem={({ item }) => <Row line={item} />}
      ListEmptyComponent={<EmptyView desc={t('_scan.nothingScanned')} />}
    />
  );
}

/**
 * Skips drawing while `line` is the same object. A quantity changed in place would therefore stay
 * invisible.
 */
const Row = memo(function Row({ line }: { line: BillLine }) {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  // The quantity in single pieces, whatever unit the line was entered in. It is negative for a
  // return, which also selects the green colour.
  const pieces = baseQuantity(line);
  // Unique codes come last, because the text is held to one line and a long list of codes is what
  // gets cut off.
  const facts = [line.show_mat_propdres_colorid, line.show_mat_propdres_sizeid, ...uniCodesOf(line)];
  return (
    <View style={styles.row} testID="scanned-line">
      <View style={styles.texts}>
        <EText numberOfLines={1} style={styles.name}>
          {joinTexts([line.show_mat_propdres_styleid, line.mat_propdres_style_name])}
        </EText>
        <EText numberOfLines={1} style={styles.facts}>
          {facts.join('  ')}
        </EText>
        {line.isBeyondBackLimit && <EText style={styles.overdue}>{t('pastReturnPeriod')}</EText>}
      </View>
      <EText style={[styles.quantity, pieces < 0 && styles.returned]}>{pieces}</EText>
    </View>
  );
});

const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: list.listHeightLg,
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.hSpacingSm,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    texts: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    overdue: { fontSize: fonts.sizeAssist, color: colors.dangerColor },
    quantity: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    returned: { color: colors.greenColor },
  });
