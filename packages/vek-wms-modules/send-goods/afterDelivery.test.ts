/*
 * Runs the real function against a store, a host and a dialog that each write a word into one
 * shared list. A row passes when that list holds exactly the expected steps, so an extra print or
 * page fails it as much as a missing one.
 */
import { PickingBillType } from '@client/contract/warehouse';
import { Alert } from '@client/print-module/alert/Alert';
import type { VAVUzoStore } from '../printing/VAVUzoStore';
import { afterDeliverPrintOrLogis } from './afterDelivery';

const { Order, Other } = PickingBillType;

test.each([
  ['asks', true, true, Order, ['asked']],
  ['opens the logistics', true, false, Order, ['SetLogistics']],
  ['prints', false, true, Order, ['printed']],
  ['does nothing', false, false, Order, []],
  ['never prints other stock-outs', false, true, Other, []],
] as const)('%s after a delivery', async (_, needLogis, open, billType, expected) => {
  const steps: string[] = [];
  const ask = jest.spyOn(Alert, 'alert').mockImplementation(() => void steps.push('asked'));
  const vavUzoStore = {
    autoPrintAfterSendConfig: { open },
    printPickingBill: async () => void steps.push('printed'),
  } as unknown as VAVUzoStore;
  const host = { navigation: { navigate: (page: string) => void steps.push(page) } };
  const sent = { billType, pickingBillId: '1', billId: '5', dwid: '7' };
  afterDeliverPrintOrLogis(sent, { needLogis, vavUzoStore, host });
  // The function returns nothing to wait for, and both of its branches first await the optional
  // `onLeave`. These turns let the step behind that await run before the list is compared.
  await Promise.resolve();
  await Promise.resolve();
  expect(steps).toEqual(expected);
  ask.mockRestore();
});
