/*
 * Draws the two pieces that the history page and the adjustment page share: the head with the
 * current points, and a row for one change. Both are plain functions of their props and read no
 * store, so the pages pass in fresh values. They also share one style sheet, so the figures look
 * alike in both.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import type { ScoreRow } from '@client/contract/scores';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PartnerHead } from '../partner-list/PartnerHead';

/** The customer with the current points. */
export function ScoreHead({ name, score }: { name: string; score?: string }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // While the points are unknown the figure is empty text, so a customer is not shown with 0
  // points before the answer arrives.
  return (
    <View style={styles.head}>
      <PartnerHead name={name}>
        <View style={styles.current}>
          <EText style={styles.figure} testID="current-score">
            {score === undefined ? '' : numberUtil.toThousands(score)}
          </EText>
          <EText style={styles.note}>{t('_score.current')}</EText>
        </View>
      </PartnerHead>
    </View>
  );
}

/** One change. With `onUndo`, a clearing offers to be undone. */
export function ScoreRowView({ row, onUndo }: { row: ScoreRow; onUndo?(id: string): void }) {
  // The undo link needs both a handler and a `cancelFlag` of '1'. Empty parts of the note are
  // filtered out before joining, so a change without a bill number or remark leaves no stray dots.
  const { id, typename, score, optime, billno, opname, rem, cancelFlag } = row;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // A deduction carries its own minus and only gets the other colour: '-5' stays -5, while '5' is
  // shown as +5. Zero counts as added, giving +0.
  const isTaken = Number(score) < 0;
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <EText style={styles.kind}>{typename}</EText>
        <EText style={styles.note}>
          {[dateUtil.formatDateCommon(optime), billno, opname, rem].filter(Boolean).join(' · ')}
        </EText>
      </View>
      {onUndo && cancelFlag === '1' && <HeaderWord text={t('undo')} onPress={() => onUndo(id)} />}
      <EText style={[styles.figure, isTaken && styles.taken]}>
        {`${isTaken ? '' : '+'}${numberUtil.toThousands(score)}`}
      </EText>
    </View>
  );
}

/**
 * `texts` takes the spare width and pushes the figure to the right edge. There, `tabular-nums`
 * gives all digits the same width, so they line up from row to row.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    head: { marginBottom: 8 },
    current: { alignItems: 'flex-end', gap: 2 },
    row: {
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 8,
      backgroundColor: colors.primaryBackgroundColor,
    },
    texts: { flex: 1, gap: 2 },
    kind: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    figure: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    taken: { color: colors.greenColor },
  });
