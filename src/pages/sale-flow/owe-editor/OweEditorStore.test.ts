/*
 * Checks the sums of the editor's store and the lines it hands over, without a page, against one
 * local service that the tests share. The open helper signs in, picks a customer from the
 * service's own book and loads a store for it. Tests then type, mark or search, and some open a
 * second store with changes held by the caller. Many expected numbers are relative to the owed
 * quantity, which comes from the service's data.
 */
import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import type { BillLine } from '@/billing/lines/billLine';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { trackedLines } from '../../../../local-server/book/progress';
import { TestService } from '../../../../local-server/testing';
import type { OweEditorParams } from './OweEditorParams';
import { OweEditorStore } from './OweEditorStore';
import { owedLine } from './owedLine';

/** The owner of a company with separate deliveries. */
const LOGIN = '13800000018';

/**
 * Assigned in beforeAll, so only code that runs inside tests or later hooks may use it.
 */
let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/** Opens the editor for a customer who is owed more than one piece of a line. */
async function open(more: Partial<OweEditorParams> = {}) {
  const book = bookOf(await startLoadedTestSession(service, { mobile: LOGIN }));
  const linesOf = trackedLines(book);
  // More than 1, so that a test can lower the quantity by one and still leave something owed.
  const bill = book
    .validBills(saleKind)
    .findLast((one) => one.partnerId && linesOf(one).some(({ open: num }) => Number(num) > 1))!;
  const store = container.resolve(OweEditorStore);
  await store.open({ dwId: bill.partnerId, dwName: 'Ann', ...more });
  // The first such line in the loaded list, which need not belong to the bill found above.
  const line = store.choice.lines.find(({ sku }) => numberOf(sku.owingNum) > 1)!;
  return { store, line, owed: numberOf(line.sku.owingNum), dwid: bill.partnerId };
}

test('a lowered quantity becomes a line that takes back, and a returned change is neither lost nor doubled', async () => {
  const { store, line, owed } = await open();
  expect(store.collectChangedSkus()).toEqual([]);
  store.choice.type([line], String(owed - 1));
  const changed = store.collectChangedSkus();
  // With 5 owed and 4 typed, num is -1, the difference and not the new quantity. __owingNum keeps
  // the 5 from before the change.
  expect(changed).toMatchObject([{ num: -1, capability: '4', billid: line.sku.id, __owingNum: owed }]);
  expect(store.newTotalOwingNum).toBe(store.totalOwingNum - 1);

  // This billid matches no loaded line, so the store can only pass the change through. Its 5 owed
  // pieces raise the old total by 5, and 5 - 2 = 3 raise the new one. The other change belongs to
  // a loaded line and becomes its starting quantity, so it is counted once.
  const elsewhere = { ...changed[0]!, billid: '999999', num: -2, __owingNum: 5 };
  const again = (await open({ changedSkus: [...changed, elsewhere] })).store;
  expect(again.collectChangedSkus()).toMatchObject([{ num: -1 }, elsewhere]);
  expect([again.totalOwingNum, again.newTotalOwingNum]).toEqual([
    store.totalOwingNum + 5,
    store.newTotalOwingNum + 3,
  ]);
});

test('a change that the bill counts in packs is still one of its pieces', async () => {
  const { line, owed } = await open();
  // One pack holds all the owed pieces here: with 4 owed, num -1 means one pack of 4 and must come
  // back as -4.
  const inPacks = { ...owedLine(line, 0), num: -1, restNum: 1, conversionCoefficient: owed };
  const { store } = await open({ changedSkus: [inPacks] });
  expect(store.collectChangedSkus()).toMatchObject([{ num: -owed }]);
});

test('a batch clears marked lines from what is owed, and the earlier edits come back after it', async () => {
  const { store, line, owed } = await open();
  store.choice.type([line], String(owed + 2));
  store.setBatchMode(true);
  // Batch mode starts from what is owed, so the typed quantity does not show in it.
  expect(store.choice.quantityOf(line)).toBe(owed);
  store.choice.check([line], true);
  // A mark sets the quantity to 0, so the whole owed quantity is cleared. The earlier edit of +2
  // is on the same line and gives way, which leaves one line and not two.
  expect([store.batchClearNum, store.batchChangedSkus]).toMatchObject([owed, [{ num: -owed }]]);
  store.setBatchMode(false);
  expect(store.choice.quantityOf(line)).toBe(owed + 2);
});

test('changes and marks stay whatever is searched for next, and a batch adds to the changes', async () => {
  const { store, line, owed, dwid } = await open();
  // A second owed line, recognised after the reload by its quantity of 7.
  const details = [testLine({ sku: '10001_1_1', num: 7 })];
  await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam: { action: 'add', dwid, details } });
  await store.load(true);
  const sold = store.choice.lines.find(({ sku }) => sku.owingNum === '7')!;
  const search = async (text: string) => {
    store.setSearchText(text);
    await store.load(true);
  };
  // Sorted on both sides of a comparison, because the order of the lines does not matter here.
  const changes = (lines: readonly BillLine[]) => lines.map(({ billid, num }) => [billid, num]).sort();
  const lowered = [line.sku.id, -1];
  store.choice.type([line], String(owed - 1));
  const total = store.newTotalOwingNum;
  await search('no such style');
  expect(store.choice.lines).toEqual([]);
  expect(changes(store.collectChangedSkus())).toEqual([lowered]);
  // With no rows listed, only the changed line still counts: 5 owed and lowered by 1 gives a new
  // total of 4.
  expect(store.newTotalOwingNum).toBe(owed - 1);

  await search('');
  // The line is listed again and must not also count as an unlisted change.
  expect(store.newTotalOwingNum).toBe(total);
  store.setBatchMode(true);
  store.choice.check([sold], true);
  await search('no such style');
  expect(store.batchClearNum).toBe(7);
  // The edit made before batch mode goes along with the marked line, though the search lists
  // neither.
  expect(changes(store.batchChangedSkus)).toEqual([lowered, [sold.sku.id, -7]].sort());
});

test('clearing all takes back every owed line, whatever is searched for', async () => {
  const { store } = await open();
  // Read before the search, since the total afterwards covers only listed bills and unlisted
  // changes.
  const total = store.totalOwingNum;
  store.setSearchText('no such style');
  await store.load(true);
  expect(store.choice.lines).toEqual([]);
  const lines = await store.linesToClearAll();
  // Each line takes back what it owes, so the nums add up to the total with its sign turned. The
  // message turns the sign back.
  expect(lines.reduce((sum, { num }) => sum + numberOf(num), 0)).toBe(-total);
  expect(store.buildClearAllMessage(lines)).toContain(`Ann will be cleared: ${total} pcs`);
});

test('the new bill names the customer even if the local data lack it', async () => {
  // Signs in directly, because the open helper would pick a customer that the book already has.
  await startLoadedTestSession(service, { mobile: LOGIN });
  const store = container.resolve(OweEditorStore);
  await store.open({ dwId: '987654', dwName: 'Ann' });
  expect(store.customer).toEqual({ id: '987654', name: 'Ann' });
});
