/*
 * Exercises the binding flow against a local test service and a simulated reader. Each test opens
 * a flow, puts tags in range and runs passes, then checks rows, scan state, navigation or what the
 * service has stored. The service and the session are shared by all tests, so bindings made by one
 * remain for the next, while the flow and the reader are renewed each time.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { rfidOps } from '@client/contract/rfid';
import { boundSampleTags, unboundSampleTags } from '@client/platform/rfid-reader/sampleTags';
import { rfidReader } from '@client/platform/rfid-reader/simulator';
import { when } from 'mobx';
import { idsOf } from '@/billing/lines/billLine';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { RFIDApi } from '@/core/rfid/RFIDApi';
import { ScanStateType } from '@/core/rfid/ScanStateType';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../../local-server/testing';
import { BindScanFlow, READING_KEY } from './BindScanFlow';
import type { RFIDScanParams } from './RFIDScanParams';
import { RFIDScanStore } from './RFIDScanStore';

let service: TestService;
let flow: BindScanFlow;
/**
 * Stands in for the screen's navigation, so that a test can check where the flow leads.
 */
const navigation = { replace: jest.fn(), goBack: jest.fn() };

beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
  const userStore = container.resolve(UserStore);
  await userStore.loadPersonalSettingMessage();
  // Chosen once for the session; the last test relies on the service returning this choice when
  // the settings are loaded again.
  await userStore.chooseOption('rfid_type', 'ybx');
});
afterAll(() => service.stop());
// The flow goes first, so it no longer listens when the reader is reset.
afterEach(() => {
  flow.dispose();
  rfidReader.reset();
  jest.restoreAllMocks();
});

/**
 * Opens a flow with one style in all its colours and sizes and returns the keys of its rows, of
 * which the tests use the first two.
 */
async function open(params?: RFIDScanParams) {
  flow = new BindScanFlow(container.resolve(RFIDScanStore), navigation, params);
  flow.open();
  const goods = (await container.resolve(GoodsDao).getGoodsWithID('10003'))!;
  const dao = container.resolve(ColorSizeDao);
  const colorItems = await dao.getColorItemsWithSids(idsOf(goods.colorids));
  const sizeItems = await dao.getSizeItemsWithSids(idsOf(goods.sizeids));
  flow.chooseSkus({ ...goods, purprice: '35.5', colorItems, sizeItems });
  return flow.rows.map(({ key }) => key) as [string, string];
}

/**
 * Runs one pass for a row. `heldCount` is the number of tags the row should hold at the end,
 * including earlier passes, and not the number in range. The wait is needed because the reader
 * reports tags asynchronously; a wrong count shows up as a timeout.
 */
async function pass(key: string, inRange: string[], heldCount: number) {
  rfidReader.place(inRange);
  flow.selectSkuItem(key);
  await when(() => flow.store.epcData().length === heldCount);
  flow.stopScan();
}

test('each pass fills its row; the rows survive a failed bind and then start a purchase bill', async () => {
  const [first, second] = await open();
  const tags = unboundSampleTags(3);
  await pass(first, tags.slice(0, 2), 2);
  await when(() => flow.rows[0]?.num === 2);
  // All three tags are in range, but the first row already holds two, so this row gains one.
  await pass(second, tags, 1);
  await when(() => flow.rows[1]?.num === 1);
  const { rows } = flow;

  // The first save meets this failure and the rows must survive it. The confirmation is then
  // mocked to do nothing, as if the user had declined, so going back to the goods must leave the
  // very same rows.
  service.fail(rfidOps.bindBatch, { code: -1, msg: 'Busy' });
  await flow.save();
  const ask = jest.spyOn(alertHelper, 'alertConfirm').mockImplementationOnce(() => {});
  flow.backToGoods();
  expect(ask).toHaveBeenCalledTimes(1);
  expect(flow.rows).toBe(rows);

  // From here on every question is answered with yes, so the flow goes on to the purchase bill.
  // Two tags at 35.5 give the expected total of 71.
  jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((_, onConfirm) => onConfirm?.());
  flow.store.saveFastInv(true);
  await flow.save();
  expect([flow.rows, flow.store.totalCount]).toEqual([[], 0]);
  expect(navigation.replace).toHaveBeenLastCalledWith('PurchaseBillForm', {
    skus: [
      expect.objectContaining({ num: 2, total: 71, uniCodes: tags.slice(0, 2).join() }),
      expect.objectContaining({ num: 1, uniCodes: tags[2] }),
    ],
    isCopyFormSale: true,
  });
  // Asks the service itself, which shows that the bindings were stored and not merely cleared from
  // the page.
  const { data } = await container.resolve(RFIDApi).checkRFIDBind({ jsonParam: tags });
  expect(data?.rows?.map((row) => [`${row.colorId}_${row.sizeId}`, row.bindCount])).toEqual([
    [first, '2'],
    [second, '1'],
  ]);
});

test("cancelling a warning drops only that pass's tags and makes them readable again", async () => {
  const [first, second] = await open();
  // Takes just the ninth tag, which keeps clear of the first three that the previous test has
  // bound.
  const fresh = unboundSampleTags(9).slice(8);
  await pass(first, fresh, 1);
  await when(() => flow.rows[0]?.num === 1);
  // The row already holds one tag and gains two bound ones, hence 3; the warning counts just the
  // two.
  await pass(first, boundSampleTags(2), 3);
  await when(() => flow.scanState === ScanStateType.waring);
  expect(flow.boundCount).toBe(2);

  flow.cancelPass();
  expect(flow.store.epcDataMap.get(first)).toEqual(fresh);
  // The fresh tag still belongs to the first row, so of the three in range the second row takes
  // the two that the cancelled pass gave back.
  await pass(second, [...fresh, ...boundSampleTags(2)], 2);
  await when(() => flow.scanState === ScanStateType.waring);
  flow.confirmBindSku();
  expect(flow.rows.slice(0, 2).map(({ epcIds }) => epcIds)).toEqual([fresh, boundSampleTags(2)]);
});

test('the query mode hands its tags to the query page', async () => {
  await open({ isQuery: true });
  // Set up before the pass, so the navigation can't happen unnoticed.
  const opened = new Promise((resolve) => navigation.replace.mockImplementation((...call) => resolve(call)));
  await pass(READING_KEY, boundSampleTags(2), 2);
  expect(await opened).toEqual(['RFIDQuery', { epcids: boundSampleTags(2) }]);
});

test('a page that opens before the personal settings have loaded takes the reader when they arrive', async () => {
  const userStore = container.resolve(UserStore);
  // Empties the settings, so the flow opens without knowing the reader type. Loading them
  // afterwards must be enough for the open flow to connect, without opening it again.
  userStore.setPersonalSetting([]);
  await open();
  expect(rfidReader.type).toBeUndefined();
  await userStore.loadPersonalSettingMessage();
  expect([flow.reader.obstacle, rfidReader.type]).toEqual([undefined, 'ybx']);
});
