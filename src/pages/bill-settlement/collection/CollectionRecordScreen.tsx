/*
 * Shows the sums of one bill above the list of its later payments, and lets a permitted user void
 * a payment. The route's params go into a store of this screen, whose refresh fills the rows that
 * RecordList draws. Pressing a row opens its detail page with the same billData, and the void
 * button hands the payment to the function from useDisableCollection. The two sums in the header
 * come from the route's billData and not from the store, so reloading the list doesn't change
 * them.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate, punctuatePairs } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { Pressable, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useTheme } from '@/theme/useTheme';
import { CollectionRecordStore } from './CollectionRecordStore';
import { chargeDescription } from './payDescription';
import { RecordList } from './RecordList';
import { RecordSection } from './RecordSection';
import { useDisableCollection } from './useDisableCollection';
import { useRecordStyles } from './useRecordStyles';

/**
 * Rendered through withLocalStore below, which supplies the store that useLocalStore returns. As
 * an observer it renders again when the store's observables that it read change.
 */
const CollectionRecords = observer(function CollectionRecords({
  navigation,
  route: { params },
}: ScreenProps<'CollectionRecordScreen'>) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useRecordStyles();
  const store = useLocalStore<CollectionRecordStore>();
  // The hook is called once here, at the top level, because hooks can't be called from renderRow;
  // the rows share the function that it returns.
  const disable = useDisableCollection(store);
  const { billData } = params;

  useLayoutEffect(() => {
    // Has to come before refresh, because load reads the bill's id from routeParam as soon as it
    // starts.
    store.routeParam = params;
    // The promise can be dropped, since refresh catches a failed load itself and shows an alert.
    void store.refresh();
  }, [store, params]);

  // Builds one card: the upper part opens the detail, the lower part describes the payment and may
  // offer to void it. For an actualpay of 80 and a payFavor of 5 the card shows 80 as its figure,
  // but passes 85 to disable.
  function renderRow(collection: (typeof store.items)[number]) {
    // verifyBillId serves as the row's id throughout: it is the key in the store, the id of the
    // detail route and the pk for voiding. payDesc was worked out when the rows were loaded,
    // whereas the text for payFavor is appended here.
    const { verifyBillId: id, billno, prodate, opname, actualpay, payFavor, payDesc } = collection;
    return (
      <View style={styles.card}>
        <Pressable
          role="button"
          style={styles.row}
          onPress={() =>
            navigation.navigate('CollectionRecordDetail', {
              id,
              billData,
              // The bill's sums above are outdated then.
              completHandle: () => navigation.goBack(),
            })
          }
        >
          <View style={styles.grow}>
            {billno ? <EText style={styles.name}>{`#${billno}`}</EText> : null}
            <EText style={styles.fact}>{[prodate, opname].filter(Boolean).join('  ')}</EText>
          </View>
          <EText style={styles.figure}>{store.money(actualpay)}</EText>
          <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
        </Pressable>
        <View style={styles.row}>
          <EText style={[styles.fact, styles.grow]}>
            {punctuatePairs(`${payDesc}${chargeDescription(payFavor)}`.trim())}
          </EText>
          {store.hasInvaidPermission() && (
            <Pressable
              role="button"
              hitSlop={12}
              onPress={() =>
                disable({
                  pk: id,
                  // What the customer was let off is owed again too.
                  amount: decimalMath.plus(actualpay, payFavor),
                  question: t('voidCollectionPrefix'),
                  payments: collection,
                  billData,
                })
              }
            >
              <EText style={styles.danger}>{t('void')}</EText>
            </Pressable>
          )}
        </View>
      </View>
    );
  }

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('collectRecord')} needHomeBackItem={false} />
      <RecordList
        store={store}
        gap={14}
        renderRow={renderRow}
        header={
          <>
            <View style={styles.card}>
              <EText
                style={styles.value}
              >{punctuate`${t('dueOnThisBill')}：${store.money(billData.totalsum)}`}</EText>
              <EText
                style={styles.value}
              >{punctuate`${t('received')}：${store.money(billData.finpay_paysum)}`}</EText>
            </View>
            <RecordSection title={t('paymentRecords')} />
          </>
        }
      />
    </View>
  );
});

/** The later payments of a bill, which can be disabled one by one. */
export const CollectionRecordScreen = withLocalStore(CollectionRecords, CollectionRecordStore);
