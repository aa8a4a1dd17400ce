/*
 * Shows one payment as a card with a line for each title and value. The route parameters go into
 * the store, the store loads, and its observable `list` redraws the card, which is empty until
 * then. The component takes its store from `useLocalStore`, so it has to be used through the
 * exported screen, where `withLocalStore` names the store class.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type AggregatePaymentParams, SaleAggregatePayDetailStore } from './SaleAggregatePayDetailStore';

interface DetailProps {
  route: { params?: AggregatePaymentParams };
}

const SaleAggregatePayDetail = observer(function SaleAggregatePayDetail({ route: { params } }: DetailProps) {
  const store = useLocalStore<SaleAggregatePayDetailStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Runs again when the route brings other parameters, and then loads that payment into the same
  // store.
  useEffect(() => {
    if (!params) return;
    // Has to come before `load`, which returns at once while the store has no parameters.
    store.setParams(params);
    // An effect may return only a cleanup function, so the promise is dropped with `void` instead
    // of being returned.
    void runWithLoading(() => store.load());
  }, [store, params]);

  // The title serves as the key of a line, so the store must give each line a different one.
  return (
    <HeaderPage titleItem={t('paymentDetails')}>
      <View style={styles.card}>
        {store.list.map(({ title, value }) => (
          <View key={title} style={styles.line}>
            <EText style={styles.title}>{title}</EText>
            <EText style={styles.value}>{value}</EText>
          </View>
        ))}
      </View>
    </HeaderPage>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: {
      ...pageColumn,
      marginTop: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    line: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 10,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    title: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    value: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor, textAlign: 'right' },
  });

export const SaleAggregatePayDetailScreen = withLocalStore(
  SaleAggregatePayDetail,
  SaleAggregatePayDetailStore,
);
