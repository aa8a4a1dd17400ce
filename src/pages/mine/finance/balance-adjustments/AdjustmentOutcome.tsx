/*
 * Shows up to two texts under an adjustment form: the sentence of the store about the resulting
 * debt, and a hint from the screen. The component observes the store, so the sentence appears or
 * changes as the partner, the amount or the loaded debt does.
 */
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BalanceAdjustFormStore } from './BalanceAdjustFormStore';

interface AdjustmentOutcomeProps {
  store: BalanceAdjustFormStore;
  /** Also shown without an amount. */
  hint?: string;
}

/** Says below the form what the entered amount makes of the debt. */
export const AdjustmentOutcome = observer(function AdjustmentOutcome({
  store,
  hint,
}: AdjustmentOutcomeProps) {
  const styles = useStyles(getStyles);
  const { partnerId } = store;
  // Runs again when another partner is chosen. `void` drops the promise, since React takes what an
  // effect returns for its cleanup.
  useEffect(() => void store.loadDebt(partnerId), [store, partnerId]);
  return (
    <View style={styles.texts}>
      {store.outcome ? <EText style={styles.outcome}>{store.outcome}</EText> : null}
      {hint && <EText style={styles.hint}>{hint}</EText>}
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    texts: { paddingHorizontal: space.hSpacingSm, paddingVertical: 12, gap: 12 },
    outcome: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    hint: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
