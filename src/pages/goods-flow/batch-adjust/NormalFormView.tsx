/*
 * Draws one record as a card: a pressable head with title, facts and tag, and below it a table of
 * detail rows when `details` is given. The card keeps no folded state of its own. A press only
 * calls `onToggle`, and the owner folds or unfolds the card by dropping or passing `details`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface NormalFormViewProps {
  title?: string;
  /**
   * Each text is also its React key, so the texts of one card must differ from each other.
   */
  subTitles: readonly string[];
  tag: string;
  /** The cells of each detail row, the head first. Absent while the card is folded. */
  details?: readonly (readonly string[])[];
  /**
   * The owner must answer by changing `details`, or nothing moves. An empty array still counts as
   * unfolded, because only undefined is falsy here: the head then offers to fold, with no rows
   * below.
   */
  onToggle(): void;
}

/** A record as a card that unfolds into a small table. */
export function NormalFormView({ title, subTitles, tag, details, onToggle }: NormalFormViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.card}>
      <Pressable role="button" aria-expanded={Boolean(details)} style={styles.head} onPress={onToggle}>
        <View style={styles.left}>
          <EText numberOfLines={1} style={styles.title}>
            {title}
          </EText>
          <View style={styles.subTitles}>
            {subTitles.map((text) => (
              <EText key={text} style={styles.fact}>
                {text}
              </EText>
            ))}
          </View>
        </View>
        <View style={styles.right}>
          <EText style={styles.toggle}>{t(details ? 'packUp' : 'expand')}</EText>
          <EText style={styles.tag}>{tag}</EText>
        </View>
      </Pressable>
      {details?.map((cells) => (
        <View key={cells.join()} style={styles.row}>
          {cells.map((cell, column) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the columns are fixed
            <EText key={column} style={[styles.fact, styles.cell]}>
              {cell}
            </EText>
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * The right part of the head is capped at 40% and the left takes the rest, so a long title is cut
 * to one line instead of squeezing out the tag. Cells share the row's width equally, which lines
 * the columns up from row to row as long as all rows have the same number of cells.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    card: {
      marginHorizontal: 10,
      marginBottom: 10,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    head: { minHeight: 63, flexDirection: 'row', gap: 10, padding: 10 },
    left: { flex: 1, gap: 4 },
    right: { maxWidth: '40%', alignItems: 'flex-end', gap: 6 },
    title: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    subTitles: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 10 },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    toggle: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    tag: {
      minWidth: 44,
      paddingHorizontal: 4,
      paddingVertical: 2,
      borderRadius: 4,
      overflow: 'hidden',
      textAlign: 'center',
      fontSize: fonts.sizeIcontext,
      color: colors.secondaryInfoColor,
      backgroundColor: colors.unableBackgroundColor,
    },
    row: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
    },
    cell: { flex: 1, textAlign: 'center', fontVariant: ['tabular-nums'] },
  });
