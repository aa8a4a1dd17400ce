import { NavigationRouteContext } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useContext, useMemo } from 'react';
import type { Navigation } from '@/core/navigation/Navigation';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { useSelvoHasGoodsParam } from './useSelvoHasGoodsParam';

interface HasGoodsParamProps {
  store: CoreBillFormStore;
  navigation: Navigation;
}

/** Tells the pages that hand lines over to an open form whether it has goods. */
export const HasGoodsParam = observer(function HasGoodsParam({ store, navigation }: HasGoodsParamProps) {
  const routeKey = useContext(NavigationRouteContext)?.key;
  const openRoute = useMemo(
    () => ({
      setParams(params: object) {
        // A save empties the form, and may close it before this runs.
        if (navigation.getState().routes.some(({ key }) => key === routeKey)) navigation.setParams(params);
      },
    }),
    [navigation, routeKey],
  );
  useSelvoHasGoodsParam(store.spus.length > 0, openRoute);
  return null;
});
