/*
 * Tests the store of a saved delivery against a local service, comparing both the calls received
 * and the book in which the service keeps its bills. The cases cover a corrected line with a new
 * waybill number, two users who save the same delivery from separately loaded stores, the menu
 * without print rights, and the read-only view. A session is started in each test, while the
 * service is started once for them all, so call lists are read from their end where earlier calls
 * could matter.
 */
import { container } from '@client/base/container/storeContainer';
import { permissionMap, wmsDeliveryRights } from '@client/contract/permissions';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { sameValue } from '@/billing/items/billFormItem';
import type { BillLine } from '@/billing/lines/billLine';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import type { BillLine as LineOfBill } from '../../../../local-server/book/Bill';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleDeliveryKind } from '../../../../local-server/book/kinds/saleDelivery';
import { TestService } from '../../../../local-server/testing';
import { SaleDeliverBillFormStore } from './SaleDeliverBillFormStore';

/** The owner of a company with separate deliveries. */
const LOGIN = '13800000018';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('a corrected line and a new waybill number are stored, the number only once', async () => {
  const set = await startLoadedTestSession(service, { mobile: LOGIN });
  // The first line needs more than 1 piece, because the test sets it to 1 and that has to be a
  // real change.
  const delivery = bookOf(set)
    .validBills(saleDeliveryKind)
    .findLast(({ lines }) => Number(lines[0]?.num) > 1)!;
  const store = container.resolve(SaleDeliverBillFormStore);
  store.setRouteParam({ pk: delivery.id });
  await store.load();
  // The lines may arrive in the store after load has resolved, so their number is awaited and not
  // just read.
  await waitFor(() => expect(store.skus).toHaveLength(delivery.lines.length));

  const styleId = delivery.lines[0]!.styleId;
  const line = store.skus.find(({ mat_propdres_styleid }) => mat_propdres_styleid === styleId)!;
  store.skuDidChnagedAtIndex({ ...store.getNewSku(line), num: 1, rem: 'Torn' }, 0, styleId);
  store.updateFormItemPropsForKey('logistics', { value: 'TD55', paramValue: 'TD55' });
  await store.save({ skipMsgIds: 'late' });
  const saved = service.callsOf(saleDeliveryOps.update).at(-1);
  // The ids of messages to skip must travel unchanged from save through sendBill to the request.
  expect(saved?.params).toMatchObject({ jsonParam: { skipMsgIds: 'late' } });
  // Saving the bill does not store the waybill number; that takes the separate call below, after
  // which form and service agree.
  expect(store.isLogisticsNumberChanged).toBe(true);
  await store.setLogisNoToSaleDeliver();
  expect(store.isLogisticsNumberChanged).toBe(false);
  // The entry for making a waybill is missing because the delivery now has a number.
  expect(store.navRightItems.map(({ key }) => key)).toEqual(['print', 'share']);

  const stored = bookOf(set).get(delivery.id);
  // The store was given the number 1, while the book keeps quantities as text.
  expect(stored.lines.find(({ id }) => id === line.pk)).toMatchObject({ num: '1', remark: 'Torn' });
  // The store does not wait for the subscription, so it may still be under way here. A length of 1
  // also proves that it was not sent twice.
  await waitFor(() => expect(service.callsOf(saleDeliveryOps.subscribeWaybill)).toHaveLength(1));
  expect(bookOf(set).get(delivery.id).marks).toMatchObject({ waybill: 'TD55', waybillCompany: '701' });

  // A cancelled waybill empties the number on both sides: the menu offers logistics again, and
  // nothing counts as changed by the user.
  store.setBizOrderId({ isCancel: true });
  expect(store.navRightItems.map(({ key }) => key)).toEqual(['print', 'logistics', 'share']);
  expect(store.isLogisticsNumberChanged).toBe(false);
});

test('a colleague’s corrections stay when somebody with the older page saves another change', async () => {
  const set = await startLoadedTestSession(service, { mobile: LOGIN });
  const book = bookOf(set);
  // Two lines are needed so that the users can change different ones, and quantities above 1 so
  // that setting 1 changes something.
  const { id, lines } = book
    .validBills(saleDeliveryKind)
    .findLast((bill) => bill.lines.length > 1 && bill.lines.every(({ num }) => Number(num) > 1))!;
  const open = async () => {
    const store = container.resolve(SaleDeliverBillFormStore);
    store.setRouteParam({ pk: id });
    await store.load();
    return store;
  };
  const change = (store: SaleDeliverBillFormStore, lineId: string, fields: Partial<BillLine>) => {
    const line = store.skus.find(({ pk }) => pk === lineId)!;
    store.changeLine(line, fields);
  };
  // Both stores are loaded before either saves, so the second one works from data that is outdated
  // by the time it is sent.
  const [colleague, own] = [await open(), await open()];
  const [first, second] = lines as [LineOfBill, LineOfBill];
  change(colleague, first.id, { num: 1, rem: 'Torn' });
  colleague.updateFormItemPropsForKey('fileid', sameValue('7'));
  await colleague.save();

  change(own, second.id, { num: 1 });
  own.updateFormItemPropsForKey('remark', sameValue('By van'));
  await own.save();
  // Saves once more without a new change. The colleague's form still holds the old remark and the
  // old quantity of the second line, and neither may overwrite what the other user has stored in
  // between.
  await colleague.save();
  const stored = book.get(id);
  expect(stored).toMatchObject({ remark: 'By van', extra: { fileid: '7' } });
  const numOf = ({ id: lineId }: LineOfBill) => stored.lines.find((line) => line.id === lineId);
  // The first line shows the colleague's correction and the second the other user's, although both
  // saves sent the whole list of lines.
  expect([numOf(first), numOf(second)]).toMatchObject([{ num: '1', remark: 'Torn' }, { num: '1' }]);
});

test('a user without the right to print deliveries is offered none, and no layout takes sizes that the delivery lacks', async () => {
  const set = await startLoadedTestSession(service, { mobile: LOGIN });
  const { id } = bookOf(set).validBills(saleDeliveryKind).at(-1)!;
  // Typed as the base class because the call of setSizeHeader below passes an argument, which the
  // store's own empty version does not declare.
  const store: CoreBillFormStore = container.resolve(SaleDeliverBillFormStore);
  store.setID(id);
  await store.loadForm();
  const rows = store.flattenList;
  store.setSizeHeader(true);
  // The rows must equal those from before the switch, as the layout has no effect on a delivery.
  expect(store.flattenList).toEqual(rows);

  const rights = container.resolve(PermissionSvc);
  // Both ids are taken away, so that neither the ordinary right nor the WMS one can still bring up
  // the print entry.
  const hidden = [permissionMap.sendGoods.bill.print.id, wmsDeliveryRights.print.id];
  runInAction(() => {
    rights.permissionIds = rights.permissionIds.filter((one) => !hidden.includes(one));
  });
  expect(store.navRightItems.map(({ key }) => key)).not.toContain('print');
});

test('a delivery that is only shown has no empty facts and no item to change', async () => {
  const set = await startLoadedTestSession(service, { mobile: LOGIN });
  // A delivery without remark and waybill is needed to see that empty items are hidden in the
  // read-only view.
  const delivery = bookOf(set)
    .validBills(saleDeliveryKind)
    .find(({ remark, marks }) => !remark && !marks?.waybill)!;
  const store = container.resolve(SaleDeliverBillFormStore);
  store.setRouteParam({ pk: delivery.id, disabled: true });
  await store.load();
  const items = [...store.fromItemsMap.values()];
  expect(items.every(({ disabled }) => disabled)).toBe(true);
  // arrayContaining allows further hidden items, so the test does not depend on what else this
  // delivery lacks.
  expect(items.filter(({ hidden }) => hidden).map(({ key }) => key)).toEqual(
    expect.arrayContaining(['logistics', 'remark', 'fileid']),
  );
});
