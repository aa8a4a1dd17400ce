/*
 * Draws the totals of a picking with a progress bar, and shows or hides further details when
 * pressed. The numbers arrive ready-made in `totals`, so nothing is calculated here, and the open
 * state is the one thing the card changes. The hint stands outside the pressable card, so folding
 * doesn't hide it and pressing it doesn't fold.
 */
import { usePersistentState } from '@client/vek-component/hooks/usePersistentState';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { type InfoItem, InfoRow } from '@client/vek-component/layout/InfoRow';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ProgressView } from '../ProgressView';
import { PickingFigures } from './PickingFigures';
import type { PickingTotals } from './pickedRows';

interface PickingSummaryProps {
  /**
   * Spread whole into the figures, while `progress` also drives the bar. `totalsOf` gives it as a
   * percentage from 0 to 100, so 3 of 4 pieces is 75.
   */
  totals: PickingTotals;
  /** Shown when the card is open, above `infos`. */
  facts: readonly string[];
  /**
   * Sits at the right of the facts, so it too disappears while the card is closed.
   */
  statusTag: ReactNode;
  infos: readonly InfoItem[];
  /** A hint for the picker. */
  tips?: string;
}

/** How far the picking is. A press opens the details, on this and the next page. */
export function PickingSummary({ totals, facts, statusTag, infos, tips }: PickingSummaryProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // The key holds no task id, so the choice isn't tied to one picking. Until something is stored,
  // the card starts closed.
  const [isExpand, setIsExpand] = usePersistentState(false, 'PickingStore-isExpand');
  // Empty facts are dropped before joining: 'A', '' and 'B' read 'A · B', without a doubled dot.
  return (
    <View>
      <Pressable
        role="button"
        aria-expanded={isExpand}
        style={styles.card}
        onPress={() => setIsExpand(!isExpand)}
      >
        <PickingFigures {...totals} />
        <View style={styles.progress}>
          <ProgressView progress={totals.progress} barHeight={8} style={styles.bar} />
          <IconFont
            name="zhankai"
            size={20}
            color={colors.secondaryInfoColor}
            style={isExpand && styles.turned}
          />
        </View>
        {isExpand && (
          <View>
            <View style={styles.facts}>
              <EText style={styles.fact}>{facts.filter(Boolean).join(' · ')}</EText>
              {statusTag}
            </View>
            <InfoRow infos={infos} />
          </View>
        )}
      </Pressable>
      {tips ? <EText style={styles.tips}>{tips}</EText> : null}
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: {
      gap: 4,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    progress: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    bar: { flex: 1 },
    turned: { transform: [{ rotate: '-180deg' }] },
    facts: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 3 },
    fact: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    tips: {
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeAssist,
      color: colors.primaryInfoColor,
      backgroundColor: colors.lightOrangeBackgColor,
    },
  });
