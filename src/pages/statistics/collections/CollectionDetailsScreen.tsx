/*
 * Shows the collected amounts of a shop and period as a band of figures. The route's parameters go
 * into the store first, then gaining focus loads the data, and a change in the bar loads it again.
 * The store holds the scope, the figures and the failure state, and the observer redraws from
 * these.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { ShopPeriodBar } from '@/components/shop-period/ShopPeriodBar';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useFocusEffect } from '@/hooks/useFocusEffect';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CollectionDetailsStore } from './CollectionDetailsStore';

const CollectionDetails = observer(function CollectionDetails({
  route,
}: ScreenProps<'CollectionDetailsScreen'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The state initializer below is used only for its timing: it runs while the screen mounts,
  // ahead of the effect that loads. Route parameters that change later are not passed on by it.
  const store = useLocalStore<CollectionDetailsStore>();
  // Set before the first render, which would load another period.
  useState(() => store.setRouteParam(route.params ?? {}));
  // `refresh` is handed over as a bare function here, to the bar and to the retry button, so it
  // must work without being called on the store.
  useFocusEffect(useScreenFocus(), store.refresh);

  const { startDate, endDate } = store.showDate;
  // A failure replaces only the card. The bar stays, so the user can retry or pick another shop or
  // period, which loads again as well.
  return (
    <HeaderPage titleItem={t('_statistics.collectionDetails')}>
      <ShopPeriodBar scope={store} onChange={store.refresh} />
      {store.hasFailed ? (
        <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={store.refresh} />
      ) : (
        <ScrollView>
          <View style={styles.card}>
            <EText style={styles.period}>{`${startDate}-${endDate}`}</EText>
            <FigureBand
              columns={3}
              figures={store.data.map(({ title, value }) => ({ label: title, value }))}
            />
          </View>
        </ScrollView>
      )}
    </HeaderPage>
  );
});

export const CollectionDetailsScreen = withLocalStore(CollectionDetails, CollectionDetailsStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: { marginTop: 8, backgroundColor: colors.primaryBackgroundColor },
    period: {
      paddingTop: 10,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeSm,
      color: colors.secondaryInfoColor,
    },
  });
