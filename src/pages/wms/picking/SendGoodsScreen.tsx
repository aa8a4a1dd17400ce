/*
 * Shows the picked goods in two tabs, those waiting to be sent and those already sent, below a
 * header with a settings button. The route parameters choose the tab that opens and can narrow it
 * to certain picking bills. From then on the tab index is local state, which both the tab bar and
 * the lazily shown lists read. Both lists get the same business parameters and rights, taken from
 * the global stores on each render.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { ReservePickedBill } from '@client/contract/warehouse';
import { LazyShowView } from '@client/vek-component/list/LazyShowView';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { HasSend } from '@client/vek-wms-modules/send-goods/HasSend';
import { PendingSend } from '@client/vek-wms-modules/send-goods/PendingSend';
import { SendGoodsSetting } from '@client/vek-wms-modules/send-goods/SendGoodsSetting';
import { sendRights } from '@client/vek-wms-modules/send-goods/sendRights';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { allowsOrderSwitch } from './allowsOrderSwitch';

export interface SendGoodsParams {
  /** The tab to open: picked goods, or sent ones. */
  tab?: 'pending' | 'shipped';
  /** Joined by ",". The opened tab first shows only these picking bills. */
  pickingBillNos?: string;
}

/** The picked goods that wait to be sent, and those that were sent. */
export const SendGoods = observer(function SendGoods({ route }: ScreenProps<'VAVUzo_SendGoods'>) {
  // Without parameters the pending tab opens and lists no particular bills.
  const { tab = 'pending', pickingBillNos } = route.params ?? {};
  const permissions = useGlobalData(PermissionSvc);
  const bizParamsStore = useGlobalData(BizParamsStore);
  const { user } = useGlobalData(UserStore);
  const permission = sendRights((id) => permissions.hasPermission(id));
  const reservePickedBill = bizParamsStore.reservePickedBill as ReservePickedBill | undefined;
  const bizParams = { invId: user?.invid, systemParams: { reservePickedBill } };
  // The route gives just the starting value; a tab that the user presses later lives in this state
  // alone. The index is a position in both arrays below, 0 for pending and 1 for shipped, so their
  // order has to stay the same.
  const [index, setIndex] = useState(tab === 'shipped' ? 1 : 0);
  // The bill numbers go to the tab that the route named. With `tab: 'shipped'` the sent list gets
  // them and the pending list gets undefined.
  const numbersOf = (key: SendGoodsParams['tab']) => (key === tab ? pickingBillNos : undefined);
  return (
    <HeaderPage titleItem={i18n.t('_warehouse.sendGoods')} rightItem={<SendGoodsSetting />}>
      <TabsView
        activeItemIndex={index}
        items={[
          { key: 'pending', item: { title: i18n.t('toDeliverStatus') } },
          { key: 'shipped', item: { title: i18n.t('deliveredStatus') } },
        ]}
        onTabItemClick={setIndex}
      />
      <View style={styles.page}>
        <LazyShowView
          currentIndex={index}
          components={[
            <PendingSend
              key="pending"
              bizParams={bizParams}
              permission={permission}
              pickingBillNos={numbersOf('pending')}
              allowOrderSwitch={allowsOrderSwitch(bizParamsStore)}
            />,
            <HasSend
              key="shipped"
              bizParams={bizParams}
              permission={permission}
              pickingBillNos={numbersOf('shipped')}
            />,
          ]}
        />
      </View>
    </HeaderPage>
  );
});

const styles = StyleSheet.create({ page: { flex: 1 } });
