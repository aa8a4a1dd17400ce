import { NavigationRouteContext } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useContext, useMemo } from 'react';
import type { Navigation } from '@/core/navigation/Navigation';
import { afterNextFrame } from '@/hooks/afterNextFrame';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { BillFormParams } from './BillFormParams';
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
      setParams({ selvoHasGoods }: { selvoHasGoods: boolean }) {
        // A change of the route renders the whole navigator, which may be opening or closing a page now. After a save,
        // the form's parameters have been reset by then.
        afterNextFrame(() => {
          const route = navigation.getState().routes.find(({ key }) => key === routeKey);
          // A save empties the form, and may close it before this runs.
          if (!route) return;
          const { selvoHasGoods: reported = false }: BillFormParams = route.params ?? {};
          if (reported !== selvoHasGoods) navigation.setParams({ selvoHasGoods });
        });
      },
    }),
    [navigation, routeKey],
  );
  useSelvoHasGoodsParam(store.spus.length > 0, openRoute);
  return null;
});
