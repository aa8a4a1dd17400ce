/*
 * Runs the picking store against the kit's test session: the detail reply is replaced, a bill is
 * loaded by an id from the list, and the grouping, the sums and the remark are checked.
 */
import { container } from '@client/base/container/storeContainer';
import { pickingBillOps } from '@client/contract/pickingBills';
import { withKitSession } from '@client/vek-component/testing/kitTestSession';
import { WmsApi } from '../WmsApi';
import { PickingOrderDetailStore } from './PickingOrderDetailStore';

const session = withKitSession();

const line = (detId: string, styleid: string, actualNum: number, verifyNum?: number) => ({
  detId,
  styleid,
  actualNum,
  verifyNum,
});

test('lists what was picked by style, and counts from what was checked', async () => {
  const details = [line('1', 'A', 2, 1), line('2', 'B', 0.1), line('3', 'A', 0), line('4', 'B', 0.2)];
  const data = { billNo: 'JH1', remark: ' red ', waveRemark: 'urgent ', details };
  session.service.change(pickingBillOps.detail, { data });
  const bills = await WmsApi.pickingBillList({});
  const store = container.resolve(PickingOrderDetailStore);
  await store.loadForm(bills.data!.rows[0]!.id);
  const sums = () =>
    store.sectionList.map(({ spu, lines, totalNum, isAllChecked }) => [
      spu.styleid,
      lines.length,
      totalNum,
      isAllChecked,
    ]);
  // The line with id 3 has 0 picked, so A keeps one line. B adds 0.1 and 0.2, which plain floating
  // point makes 0.30000000000000004, so an unrounded sum would fail here.
  expect(sums()).toEqual([
    ['A', 1, 2, false],
    ['B', 2, 0.3, false],
  ]);
  // To check: 2 + 0.1 + 0.2. Checked: the 1 of the first line, as the others carry no verifyNum.
  expect([store.shouldCheckCount, store.totalCheckCount]).toEqual([2.3, 1]);
  // Raises the checked number of A from 1 to the 2 that were picked, which completes the style.
  store.handleCheckCountChanged(store.skus[0]!, 2);
  expect(sums()[0]).toEqual(['A', 1, 2, true]);
  expect(store.basicItems.at(-1)?.value).toBe('red, urgent');
});
