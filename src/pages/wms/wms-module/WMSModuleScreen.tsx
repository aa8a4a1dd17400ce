/*
 * Hosts the shared warehouse view inside the app's navigation. It hands the view a warehouse and
 * the route's parameters, and turns the view's calls to its host into navigation.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import type { WMSBizParams } from '@client/vek-wms-modules/home/VEKWMSHomePage';
import { VEKWMSView } from '@client/vek-wms-modules/VEKWMSView';
import { useState } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { RouteParams } from '@/core/navigation/RouteParamList';
import { UserStore } from '@/core/session/UserStore';

/** The warehouse package, for a bill to pick or for the user's warehouse. */
export function WMSModuleScreen({ navigation, route: { params } }: ScreenProps<'WMSModule'>) {
  // The delivery warehouse comes before the bound one, and route parameters are spread last, so
  // they override both.
  const { deliverInv, bindInvId, bindInvName } = useGlobalData(UserStore);
  const goBack = () => navigation.goBack();

  // Kept from the first render along with `bizParams`, so it must not depend on values that change
  // between renders. Keys not listed here are ignored.
  const onCallClient: WMSBizParams['onCallClient'] = ({ key, payload }) => {
    if (key === 'close') goBack();
    if (key === 'LogisticsBillDetail')
      navigation.navigate(key, { id: String((payload as { id?: unknown }).id) });
    if (key === 'SetLogistics') navigation.navigate(key, payload as RouteParams<'SetLogistics'>);
  };

  // The package would start afresh with a new object.
  const [bizParams] = useState<WMSBizParams>(() => ({
    invId: deliverInv?.id ?? bindInvId,
    invName: deliverInv?.name ?? bindInvName,
    onCallClient,
    ...params,
  }));
  return <VEKWMSView bizParams={bizParams} onBack={goBack} />;
}
