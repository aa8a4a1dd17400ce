/*
 * Checks which events reach a page through `useBillChanges`, and that the table of kinds can be
 * searched by type. Each row mounts the hook for a subject, emits the event of another kind, and
 * counts the reloads.
 */
import { renderHook } from '@testing-library/react-native';
import { allKinds, kindOf } from './allKinds';
import type { BillKind } from './defineKind';
import { agencyReceiptKind, topUpKind } from './moneyBillKinds';
import { purchaseKind } from './purchase';
import { purchaseBatchKind } from './purchaseBatch';
import { purchaseOrderKind } from './purchaseOrder';
import { saleKind } from './sale';
import { saleByOrderKind } from './saleByOrder';
import { saleDeliveryKind } from './saleDelivery';
import { saleOrderKind } from './saleOrder';
import { useBillChanges } from './useBillChanges';

// Two kinds with the same type would break this, since a lookup by type can return just one of
// them.
test('each kind is found by its type', () => {
  expect(allKinds.map(({ type }) => kindOf(type))).toEqual(allKinds);
});

// The columns are the test's name, the subject that a page shows, the kind that changes, and the
// expected number of reloads. A 1 also rules out a double call where kinds share an event or an
// event has two emitters.
test.each<[string, Parameters<typeof useBillChanges>[0], Pick<BillKind, 'event'>, number]>([
  ['sales bills follow a bill made from an order', saleKind, saleByOrderKind, 1],
  ['sales bills follow a delivery, which is announced on two emitters', saleKind, saleDeliveryKind, 1],
  ['sales bills ignore orders', saleKind, saleOrderKind, 0],
  ['orders follow the sales bills that deliver them', saleOrderKind, saleKind, 1],
  ['purchase orders follow the end of a part, which is announced as a sale', purchaseOrderKind, saleKind, 1],
  ['purchases follow a batch, which shares their event', purchaseKind, purchaseBatchKind, 1],
  ['stock follows purchases', 'stock', purchaseKind, 1],
  ['stock ignores orders', 'stock', saleOrderKind, 0],
  ['customers follow top-ups', 'customers', topUpKind, 1],
  ['accounts follow payments of logistics companies', 'accounts', agencyReceiptKind, 1],
  ['sales bills ignore top-ups', saleKind, topUpKind, 0],
])('%s', (_, subject, changed, count) => {
  const reload = jest.fn();
  const { unmount } = renderHook(() => useBillChanges(subject, reload));
  changed.event?.emit({ pk: '1' });
  unmount();
  // Emitted again after the unmount: a subscription left behind would raise the count from 1 to 2.
  changed.event?.emit({ pk: '1' });
  expect(reload).toHaveBeenCalledTimes(count);
});
