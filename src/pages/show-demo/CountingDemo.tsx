/*
 * Shows the counting form on the made-up bill of `CountingDemoStore`, where confirming only shows
 * a toast with the totals.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useCounting } from '@/billing/counting/useCounting';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import { CountingDemoStore } from './CountingDemoStore';
import { withDemoSession } from './withDemoSession';

const Counting = observer(function Counting() {
  const store = useLocalStore<CountingDemoStore>();
  // The lines are put in after the first render, and again only if the store is replaced.
  useEffect(() => store.open(), [store]);
  const { counter } = store;
  const config = useCounting(store, counter, {
    confirmTitle: 'Count',
    confirm: () => toast.show(`${counter.totalReceiveNum} / ${counter.shouldCheckCount}`),
  });
  return <BillFormFrame store={store} config={config} />;
});

/**
 * The session wraps the store's container, so it is the outer of the two.
 */
export const CountingDemo = withDemoSession(withLocalStore(Counting, CountingDemoStore));
