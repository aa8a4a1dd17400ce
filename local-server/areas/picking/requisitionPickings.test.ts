/*
 * Follows one requisition from the request to the transfer that answers it: shop 1 asks for 6
 * pieces, the warehouse has 4, and these are picked, cancelled, picked again and sent. After each
 * step the list must show what is still open. The steps build on one another, so their order
 * matters.
 */
import { requireGoodsPickingOps } from '@client/contract/ordersToPick';
import { pickingDeliveryOps } from '@client/contract/pickingBills';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { PickingBillType } from '@client/contract/warehouse';
import { bookOf, emptyBookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { requisitionKind } from '../../book/kinds/requisition';
import { transferOutKind } from '../../book/kinds/transferOut';
import { pricedLine } from '../../book/lines';
import { finishPicking } from '../../book/picking/pickGoods';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { WAREHOUSE } from '../../seed/params';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

const by = { operatorId: '106' };

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('a picked requisition is answered by a transfer, and a cancelled picking opens it again', async () => {
  const send = testRequester(service, ENGLISH_LOGIN);
  const set = service.state.accountSet(service.login(ENGLISH_LOGIN).extProps.bizUnitId);
  emptyBookOf(set);
  const book = bookOf(set);
  const sku = { styleId: '10001', colorId: '1', sizeId: '1' };
  const lineOf = (num: string) => pricedLine(sku, { num, price: '50', cost: '50' });
  book.post(purchaseKind, { shopId: WAREHOUSE, partnerId: '3001', lines: [lineOf('4')] }, by);
  const asked = { shopId: '1', lines: [lineOf('6')], extra: { targetinvid: WAREHOUSE } };
  const requisition = book.post(requisitionKind, asked, by);

  const open = async () =>
    (await send(requireGoodsPickingOps.list, { jsonParam: { invId: WAREHOUSE, combine: 1 } })).data!.rows;
  const pick = async (planNum: number) => {
    const [row] = await open();
    const items = row!.items.map((item) => ({ ...item, planNum }));
    // Swaps the two ends of the listed row. In the list, shopId is the shop that asked and invId
    // the warehouse; in the request, shopId is the sender and receiverId the shop that asked.
    const rows = [{ ...row!, billId: row!.id, shopId: row!.invId, receiverId: row!.shopId, items }];
    const jsonParam = { billType: PickingBillType.Transfer as const, combineFlag: true, rows };
    return (await send(requireGoodsPickingOps.create, { jsonParam })).data!.pickBillIds;
  };
  // planNum is what the requisition still has open, pickableNum what the stock allows.
  expect(await open()).toMatchObject([{ shopId: '1', items: [{ planNum: 6, pickableNum: 4 }] }]);
  await expect(pick(7)).rejects.toThrow('within what is open (6)');
  const cancelled = await pick(4);
  // 6 asked less 4 in picking leaves 2 open, and those 4 are all the stock there is, so none can
  // be picked.
  expect((await open())[0]!.items[0]).toMatchObject({ planNum: 2, pickableNum: 0 });
  await send(pickingTaskOps.cancel, { jsonParam: { pickingBillId: cancelled } });

  // Works only if cancelling gave the 4 pieces back, since otherwise 2 would be open and 4
  // refused.
  const id = await pick(4);
  finishPicking(book, book.get(id), by);
  const { val } = (await send(pickingDeliveryOps.confirm, { pickingBillId: id })).data!;
  expect(book.get(val, transferOutKind)).toMatchObject({ shopId: WAREHOUSE, extra: { invidref: '1' } });
  // The sent transfer keeps its 4 pieces off the list, as the picking did before it.
  expect((await open())[0]!.items[0]!.planNum).toBe(2);
  expect(book.get(val).lines[0]!.source?.billId).toBe(requisition.id);
});
