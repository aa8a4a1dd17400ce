/*
 * Creates one flow object for the page and feeds it from outside: changed parameters, the bill's
 * lines, attempts to leave the page and events from other screens. The flow is started with the
 * first parameters during set-up and told to leave on clean-up. The hook itself keeps just the
 * flow and the parameters last passed to it.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { comparer, reaction } from 'mobx';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { SelectMatsParams } from '@/billing/goods/pickingParams';
import { kindOf } from '@/billing/kinds/allKinds';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import type { Navigation } from '@/core/navigation/Navigation';
import { useSetUp } from '@/hooks/useSetUp';
import type { SelectMatsStore } from '../list/SelectMatsStore';
import {
  handleChgMainDiscount,
  handleChgMatData,
  handleChgSpuPrice,
  handleDeleteMatData,
} from './billEvents';
import { SelectMatsFlow } from './SelectMatsFlow';

/** Connects the goods list to its parameters, the ways out of its page and the events of the bill. */
export function useSelectMatsFlow(
  store: SelectMatsStore,
  params: SelectMatsParams,
  navigation: Navigation | undefined,
) {
  const { pane } = useSplitPane();
  // The initialiser runs once, so a later change of the store, the navigation or the pane does not
  // produce a new flow.
  const [flow] = useState(() => new SelectMatsFlow(store, navigation, pane === 'right'));
  // The parameters that the flow saw last. Set-up starts from them, and the layout effect below
  // compares against them.
  const followed = useRef(params);
  const isSetUp = useSetUp(flow, () => {
    flow.start(followed.current);
    return () => flow.leave();
  });

  // The ref is updated after the call, so that the flow receives both the new and the previous
  // parameters. On the first run both are the same object.
  useLayoutEffect(() => {
    flow.followParams(params, followed.current);
    followed.current = params;
  }, [flow, params]);

  const { getLines, mode } = params;
  useEffect(() => {
    // A list beside its bill gets the lines with its parameters.
    if (!getLines || mode === 'tablet') return undefined;
    // The current lines are delivered at once, then again when the array differs in length or in
    // an element. A new array with the same line objects is ignored.
    return reaction(getLines, (lines) => flow.followLines(lines), {
      equals: comparer.shallow,
      fireImmediately: true,
    });
  }, [flow, getLines, mode]);

  useEffect(() => {
    // An embedded list does not own the page, so it must not intercept its removal. Otherwise the
    // returned function unsubscribes.
    if (!flow.isEmbedded)
      return navigation?.addListener('beforeRemove', (event) => flow.onBeforeRemove(event));
  }, [flow, navigation]);

  // Wraps a handler so that the flow's bill decides how it is run, instead of the event calling it
  // directly.
  const following =
    <Payload>(handle: (store: SelectMatsStore, payload: Payload) => void) =>
    (payload: Payload) =>
      flow.bill.followBill(() => handle(store, payload));

  useEvent(EventBus, EventTypes.BillFormDidRemoveGoodsEvent, following(handleDeleteMatData));
  useEvent(EventBus, EventTypes.BillFormDidChgGoodsEvent, following(handleChgMatData));
  useEvent(EventBus, EventTypes.BillFormDidChgSpuPriceEvent, following(handleChgSpuPrice));
  useEvent(EventBus, EventTypes.BillFormDidChgMainDiscountEvent, following(handleChgMainDiscount));
  useEvent(EventBus, EventTypes.SelectMatsListDidRecieveDataEvent, (data) =>
    flow.handleDidRecieveSelectMatsData(data),
  );
  useEvent(EventBus, EventTypes.GoodsDidChangedEvent, () => flow.refresh());
  // Beside a bill form, the list stays open when the bill is saved.
  useBillChanges('stock', () => {
    // The result is ignored because the stock has changed in either case, so the list needs fresh
    // figures.
    flow.showAllBesideBill();
    flow.refresh();
  });
  // Orders do not change the stock.
  useBillChanges(kindOf(params.billType) ?? 'stock', () => {
    // For the bill's own kind, a refresh follows only if the call reports true.
    if (flow.showAllBesideBill()) flow.refresh();
  });
  useEvent(DeviceEventEmitter, EventTypes.CustomerDidSelectEvent, ({ dwid }) => flow.onCustomerChanged(dwid));
  return { flow, isSetUp };
}
