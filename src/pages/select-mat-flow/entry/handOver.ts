import { isIdSet } from '@client/base/util/isIdSet';
import { BillType } from '@/billing/BillType';
import { isPurchaseKind, isTransferKind } from '@/billing/goods/billKinds';
import { kindOf } from '@/billing/kinds/allKinds';
import { transferOutKind } from '@/billing/kinds/transferOut';
import type { BillLine } from '@/billing/lines/billLine';
import { master_push } from '@/core/navigation/masterDetailNav';
import type { Navigation } from '@/core/navigation/Navigation';
import type { OpenRoute, RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import type { SelectMatDetailStore as Store } from '../detail/SelectMatDetailStore';
import type { HandOver } from './confirmEntry';

/** Replaces the page by a new bill that starts with the lines. */
function startBill(store: Store, replaceBy: OpenRoute, skus: BillLine[], billType = store.bill.billType) {
  const { dwid } = store.bill;
  const dwName = store.routeParam.dwName ?? store.dwxx?.name;
  const dwItem = isIdSet(dwid) ? { dwid, dwName } : undefined;
  const kind = isTransferKind(billType) ? transferOutKind : kindOf(billType);
  replaceBy(kind?.routes?.form ?? 'SaleBillForm', isPurchaseKind(billType) ? { skus, dwItem } : { skus });
}

/** A page that cannot close, as the first one of a pane, takes the next entry. */
function close(store: Store, navigation: Navigation) {
  if (navigation.canGoBack()) return navigation.goBack();
  if (!store.billLines.areReplaced && !store.routeParam.isMatToModify) store.clearAll();
  store.setAddSwitch(true);
}

/** Closes the page and the goods list below it, which then hands its lines to the bill. */
function closeWithList(store: Store, navigation: Navigation) {
  const { routes, index } = navigation.getState();
  if (routes[index - 1]?.name === 'SelectMats') navigation.pop(2);
  else close(store, navigation);
}

/** Where each button of the page sends the confirmed lines. `isInPane`: the page is shown beside a list. */
export function handOversOf(
  store: Store,
  navigation: Navigation,
  isInPane = false,
): Record<'add' | 'finish' | 'secondFinish', HandOver> {
  // A bill form does not fit into a pane.
  const replaceBy: OpenRoute = (name: RouteName, params?: RouteParams<RouteName>) => {
    if (!isInPane) return navigation.replace(name, params);
    close(store, navigation);
    master_push(name, params);
  };
  const toCaller =
    (leave: typeof close): HandOver =>
    (lines, isDisableMerge, options) => {
      const { isMatToModify, modifyCompleteHanlder, completeHanlder, needPushBilling } = store.routeParam;
      const { isFromBill, isFromSelMatList } = store.routeParam;
      // The page closes before a callback runs, because callers go on to navigate from their own page.
      if (isMatToModify) {
        leave(store, navigation);
        modifyCompleteHanlder?.([...lines, ...store.billLines.kept]);
      } else if (needPushBilling) {
        startBill(store, replaceBy, lines);
      } else if (completeHanlder && (isFromBill || !isFromSelMatList)) {
        leave(store, navigation);
        completeHanlder(lines, isDisableMerge, options);
      } else {
        // The goods list must have the lines first: leaving may close it too.
        if (completeHanlder) completeHanlder(lines, isDisableMerge, options);
        else
          store.selectMatsStore.addDetailsForSpu(store.selectedSPUId, lines, { ...options, isDisableMerge });
        leave(store, navigation);
      }
    };
  return {
    add: toCaller(close),
    finish: toCaller(closeWithList),
    secondFinish: (lines) => startBill(store, replaceBy, lines, BillType.Purchase),
  };
}
