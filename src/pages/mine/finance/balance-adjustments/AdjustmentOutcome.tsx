import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BalanceAdjustFormStore } from './BalanceAdjustFormStore';

/** Says below the form what the entered amount makes of the debt. */
export const AdjustmentOutcome = observer(function AdjustmentOutcome({
  store,
}: {
  store: BalanceAdjustFormStore;
}) {
  const styles = useStyles(getStyles);
  const { partnerId } = store;
  useEffect(() => void store.loadDebt(partnerId), [store, partnerId]);
  return store.outcome ? <EText style={styles.outcome}>{store.outcome}</EText> : null;
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    outcome: {
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 12,
      fontSize: fonts.sizeBase,
      color: colors.secondaryInfoColor,
    },
  });
