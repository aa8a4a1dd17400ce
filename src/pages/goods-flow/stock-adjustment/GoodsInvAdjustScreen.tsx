/*
 * Lets the user type the new stock for the SKUs of a style and saves the differences to the stock
 * on display. The loaded stock stands read-only beside the field for the new quantity; both live
 * in the local store, which also works out the changes. Name, code and picture of the style come
 * from the route, so the head can be drawn before the SKUs have arrived.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { getNumRound } from '@client/base/util/appUtils';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { observer } from 'mobx-react-lite';
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { stockTakeKind } from '@/billing/kinds/stockTake';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ConfirmBar } from '../form/sku-table/ConfirmBar';
import { type SkuColumn, SkuTable } from '../form/sku-table/SkuTable';
import { GoodsInvAdjustStore, type StockField } from './GoodsInvAdjustStore';

const GoodsInvAdjust = observer(function GoodsInvAdjust({
  route: {
    params: { pk, name, code, fileid },
  },
}: ScreenProps<'GoodsInvAdjust'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  const store = useLocalStore<GoodsInvAdjustStore>();
  // Keeps its identity while store and key stay the same, so that a re-render does not hand
  // `WhenLoaded` a new function.
  const load = useCallback(() => store.load(pk), [store, pk]);
  // `num` is the stock after the adjustment and not the difference: 12 typed beside a stock of 10
  // is saved as 2.
  const columns = useMemo(
    (): SkuColumn<StockField>[] => [
      { field: 'stock', title: t('stock'), decimals: getNumRound(), readOnly: true },
      { field: 'num', title: t('_goodsList.after'), decimals: getNumRound() },
    ],
    [t],
  );

  async function save() {
    // Comes before the look at `changes`, which rounds and subtracts the typed texts and therefore
    // needs valid numbers.
    if (!store.checkNumbers()) return false;
    // Typing the stock that is already there is no change either, so this also catches a table in
    // which the typed figures equal the loaded ones.
    if (!store.changes.length) {
      toast.show(t('_stock.nothingAdjusted'));
      return false;
    }
    const { ok } = await runWithLoading(() => store.save(), { success: t('recordSaved') });
    // Adjustments are announced through the event of the stock take, and only after a successful
    // save.
    if (ok) stockTakeKind.event.emit();
    return ok;
  }

  return (
    <HeaderPage
      hasFoot
      titleItem={t('_list._inv.invAdjust')}
      onGoBack={askBeforeLeaving(store)}
      rightItem={t('adjustmentHistory')}
      onRightItemClick={() => navigation.navigate('GoodsInvAdjustHistory', { pk })}
    >
      <View style={styles.head}>
        <StyleHead
          picture={{ docIDs: fileid, isFetch: true }}
          code={code}
          name={name}
          facts={[store.userStore.user?.invname ?? '']}
        />
      </View>
      <WhenLoaded load={load}>
        <SkuTable store={store} skus={store.skus} columns={columns} />
        <ConfirmBar text={t('save')} onConfirm={save} />
      </WhenLoaded>
    </HeaderPage>
  );
});

export const GoodsInvAdjustScreen = withLocalStore(GoodsInvAdjust, GoodsInvAdjustStore);

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    head: { ...pageColumn, padding: space.hSpacingSm, backgroundColor: colors.primaryBackgroundColor },
  });
