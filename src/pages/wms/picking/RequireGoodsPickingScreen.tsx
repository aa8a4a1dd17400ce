import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { ListFilterSaveKey } from '@client/contract/warehouse';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { ListControls } from '@client/vek-component/refresh-list/ListControls';
import { OrdersFootBar } from '@client/vek-wms-modules/waiting-picking/OrdersFootBar';
import { OrdersToPickList } from '@client/vek-wms-modules/waiting-picking/OrdersToPickList';
import { WaitPickingSetting } from '@client/vek-wms-modules/waiting-picking/showSettingModal';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { useTheme } from '@/theme/useTheme';
import { RequireGoodsPickingStore } from './RequireGoodsPickingStore';

export const RequireGoodsPickingScreen = withLocalStore(
  observer(function RequireGoodsPicking({ navigation }: ScreenProps<'VAVUzo_RequireGoodsPicking'>) {
    const { t } = i18n;
    const { colors } = useTheme();
    const store = useLocalStore<RequireGoodsPickingStore>();
    const isWmsMode = useGlobalData(BizParamsStore).isWmsMode();
    const [form] = useCustomForm<FormValues>();
    const { stylePreciseSearch: isPrecise } = store;

    async function create() {
      const chosen = await store.ordersToBook(({ orderNos }) => orderNos);
      if (!chosen || (chosen.exceedsStock && !(await askToConfirm(t('pickMoreThanStock'))))) return;
      const created = await store.createPickingOrder(chosen.orders);
      if (!created) return;
      const { autoPrint } = await store.loadSetting();
      if (autoPrint && (await askToConfirm(t('printPickingListsNow'))))
        store.printPickingBill(created.pickBillIds, navigation);
    }

    return (
      <HeaderPage
        titleItem={t('pickStockRequests')}
        onGoBack={askBeforeLeaving(store)}
        rightItem={
          <View style={styles.buttons}>
            <WaitPickingSetting list="requireGoodsPicking" />
            <HeaderIcon
              name={isPrecise ? 'jingzhunsousuo' : 'mohusousuo'}
              label={t('exactStyleNo')}
              color={isPrecise ? colors.primaryThemeColor : undefined}
              onPress={() => store.togglePreciseSearch()}
            />
          </View>
        }
      >
        <ListControls
          store={store}
          form={form}
          saveKey={ListFilterSaveKey.RequireGoodsPickingList}
          searchBar={{ placeholder: t('searchRequestToPickBillNo'), keyboardType: 'number-pad' }}
        />
        <View style={styles.list}>
          <OrdersToPickList store={store} shopTitle={t('requestingShop')} />
        </View>
        <OrdersFootBar
          store={store}
          canCombine={isWmsMode}
          actions={[{ title: t('createPickingList'), run: create }]}
        />
      </HeaderPage>
    );
  }),
  RequireGoodsPickingStore,
);

const styles = StyleSheet.create({ list: { flex: 1 }, buttons: { flexDirection: 'row' } });
