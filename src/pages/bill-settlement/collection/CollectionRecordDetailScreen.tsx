import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import type { CollectedBill } from '@client/contract/collections';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { CollectionRecordDetailStore } from './CollectionRecordDetailStore';
import { CollectionSummary } from './CollectionSummary';
import { RecordList } from './RecordList';
import { useDisableCollection } from './useDisableCollection';
import { useRecordStyles } from './useRecordStyles';

const CollectionDetail = observer(function CollectionDetail({
  navigation,
  route: { params },
}: ScreenProps<'CollectionRecordDetail'>) {
  const { t } = useTranslation();
  const styles = useRecordStyles();
  const store = useLocalStore<CollectionRecordDetailStore>();
  const disable = useDisableCollection(store);

  useLayoutEffect(() => {
    store.routeParam = params;
    void store.refresh();
  }, [store, params]);
  useUnclearChanges(() => store.load());

  const renderBill = ({ billNo, sellerName, prodate, totalsum, verifyMoney }: CollectedBill) => (
    <View style={styles.card}>
      <View style={[styles.row, styles.wrapping]}>
        <View style={styles.mark} />
        <EText style={styles.number}>{`#${billNo}`}</EText>
        <EText
          style={[styles.fact, styles.right]}
        >{punctuate`${t('opPerson')}：${[sellerName, prodate].filter(Boolean).join(' ')}`}</EText>
      </View>
      <EText style={styles.value}>{punctuate`${t('billAmount')}：${store.money(totalsum)}`}</EText>
      <EText
        style={styles.value}
      >{punctuate`${t('offsetAmount')}：${store.money(0 - numberOf(verifyMoney))}`}</EText>
    </View>
  );

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('collectDetail')} needHomeBackItem={false} />
      <RecordList
        store={store}
        gap={10}
        renderRow={renderBill}
        header={
          <CollectionSummary
            store={store}
            onCustomerPress={(id) => navigation.navigate('CustomerInfoNew2', { id })}
          />
        }
      />
      {store.hasInvaidPermission() && store.data && !store.isDisabled && (
        <FootBar underForm>
          <Button
            kind="delete"
            text={t('void')}
            onPress={() =>
              disable({
                pk: params.id,
                amount: store.reciveMoney,
                question: `${t('confirmVoidPayment')}\n ${t('voidingAddsPrefix')}`,
                payments: store.data!,
                billData: params.billData,
                onDisabled: params.completHandle,
              })
            }
          />
        </FootBar>
      )}
    </View>
  );
});

/** One payment of a customer, and the bills that it settled. */
export const CollectionRecordDetailScreen = withLocalStore(CollectionDetail, CollectionRecordDetailStore);
