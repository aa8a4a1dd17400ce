/*
 * Runs ScanDataSvc against a local server with seeded data, from classifying a code and opening
 * its page to unique codes and the order of bill lines. One server serves the whole suite, while
 * `start` loads a session with the settings under test and replaces navigation by a recording
 * stub. Tests then steer the server with `fail` and `change` or edit its tables through `set`.
 * They read the outcome from return values, stubbed calls and the requests that the server
 * recorded.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { checkGoodsOps } from '@client/contract/checkGoods';
import { locationOps } from '@client/contract/locations';
import { saleBillOps } from '@client/contract/saleBills';
import { scanOps } from '@client/contract/scan';
import { transferOutOps } from '@client/contract/transfers';
import { soundPlayer } from '@client/platform/sound/simulator';
import { AppMode, AppStore } from '@/core/app/AppStore';
import { GoodsDetailDao } from '@/core/database/dao/GoodsDetailDao';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { sizeEntries } from '../../../local-server/seed/dictionaries';
import { skus } from '../../../local-server/seed/goods';
import { uniCodeOf } from '../../../local-server/seed/uniCodes';
import { TestService } from '../../../local-server/testing';
import { ScanDataSvc } from './ScanDataSvc';

const BARCODE = '6900000000014';
/**
 * Belongs to the same sku as BARCODE, so the results of both lookups can be compared field by
 * field.
 */
const UNI_CODE = uniCodeOf('500001', 1);
const UNI_CODES_ON = { enable_uni_code: '1' };
const STRICT = { ...UNI_CODES_ON, enable_uni_code_strict: '1' };

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
// Spies on shared objects such as `Date.now` and `toast` would otherwise carry over into the next
// test.
afterEach(() => jest.restoreAllMocks());
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * `params` are the settings of the session. `push` does nothing but record, so a test can read
 * which page would have opened.
 */
async function start(params?: Record<string, string>) {
  const set = await startLoadedTestSession(service, { params });
  const push = jest.spyOn(masterNavigator, 'push').mockImplementation(() => {});
  return { svc: container.resolve(ScanDataSvc), set, push };
}

// In '12345V1' the last digit before the V is left out, the one before it is the type 4, and the
// rest is the id 123. '12V1' leaves no digits for an id and falls back to a goods code. With the
// setting at '1', a name followed by a comma is a location, while a plain barcode stays a goods
// code.
test.each([
  ['0', '12345V1', { type: 'billCode', info: { billId: '123', billType: '4' } }],
  ['0', '12V1', { type: 'goodsCode', info: { code: '12V1' } }],
  ['0', 'A-01', { type: 'goodsCode' }],
  ['1', BARCODE, { type: 'goodsCode' }],
  ['1', 'A-01,x', { type: 'locationCodeByName', info: { locName: 'A-01' } }],
])('with rule-less location codes at "%s", %s is classified', async (noRule, code, expected) => {
  // Taken off the service, so `parseCode` has to work when it is called without its instance.
  const { parseCode } = (await start({ wms_locat_code_no_rule: noRule })).svc;
  expect(await parseCode({ code })).toMatchObject(expected);
});

describe('scanCodeByData', () => {
  const { orderModeDelivery, oweModeDelivery } = checkGoodsOps;
  const transferOut = transferOutOps.load;

  // In 1231V5 the id is 12 and the type 3, which leads to a transfer; type 4 leads to a delivery
  // and type 1 to a sale bill. A `billid` link names no type, so the same link opens a different
  // page depending on which request is accepted. A `bId` wins over an `sn` in the same link.
  test.each([
    ['https://x/d?bId=88&sn=2', undefined, 'CheckGoodsForm', { id: '88', type: 'delivery' }],
    ['https://x/d?sn=%E4%B8%80', undefined, 'ScanInStorage', { url: 'https://x/d?sn=一' }],
    ['1231V5', transferOut, 'CheckGoodsForm', { id: '12', type: 'transferOut' }],
    ['1241V5', orderModeDelivery, 'CheckGoodsForm', { id: '12', type: 'delivery' }],
    ['1211V5', saleBillOps.loadByOrder, 'SaleBillByOrderForm', { id: '12' }],
    ['x?billid=7', orderModeDelivery, 'CheckGoodsForm', { id: '7', type: 'delivery' }],
    ['x?billid=7', saleBillOps.loadByOrder, 'SaleBillByOrderForm', { id: '7' }],
    [BARCODE, undefined, 'GoodsDetails', { id: '10001', showTab: ['detail'] }],
  ])('%s opens its page', async (code, accepting, route, params) => {
    const { svc, push } = await start();
    // Code 0 counts as acceptance of the bill. Without this answer 1231V5 opens nothing, as the
    // table of failing codes below shows.
    if (accepting) service.fail(accepting, { code: 0, msg: '' });
    await svc.scanCodeByData(code);
    expect(push.mock.calls).toEqual([[route, params]]);
  });

  test('asks for a delivery of its own while sale and delivery are separate', async () => {
    const { svc } = await start({ sales_deliver_separate_mode: '1' });
    await svc.scanCodeByData('1241V5');
    // The same code asks for `orderModeDelivery` under the default settings, so the first request
    // shows which mode was used.
    expect(service.calls[0]?.id).toBe(oweModeDelivery.id);
  });

  // The last two rows are dropped silently. The full list of toasts is compared, so a count of 0
  // also rules out a toast with another text.
  test.each([
    ['1231V5', 1],
    ['x?billid=', 1],
    ['nothing', 1],
    ['XV1', 0],
    ['https://x/other', 0],
  ])('%s opens nothing and shows %i toast', async (code, toasts) => {
    const { svc, push } = await start();
    const show = jest.spyOn(toast, 'show');
    await svc.scanCodeByData(code);
    expect(push).not.toHaveBeenCalled();
    expect(show.mock.calls).toEqual(Array(toasts).fill([i18n.t('nothingFoundForCode')]));
  });

  test('a barcode that another device has just created opens its style', async () => {
    const { svc, set, push } = await start();
    // Changed on the server after the session has loaded, so the local data does not know this
    // barcode and the server has to be asked.
    const { styleid: id } = set.table(skus).change('500002', { barcode: 'new-1' });
    await svc.scanCodeByData('new-1');
    expect(push.mock.calls).toMatchObject([['GoodsDetails', { id }]]);
  });

  test('a barcode that could not be looked up is not reported as unknown', async () => {
    const { svc } = await start();
    const alert = jest.spyOn(alertHelper, 'alert').mockImplementation();
    const show = jest.spyOn(toast, 'show');
    // Fails without end, so that no repeated attempt can succeed. The user gets one alert and no
    // toast, because a failed lookup does not prove that the code is unknown.
    service.fail(scanOps.goodsOfBarcode, 'disconnect', Number.POSITIVE_INFINITY);
    await svc.scanCodeByData('new-2');
    expect([alert.mock.calls.length, show.mock.calls.length]).toEqual([1, 0]);
  });

  test('drops calls within two seconds of the last accepted one', async () => {
    const { svc, push } = await start();
    // The call at 1500 is dropped. The one at 2000 passes, because the wait counts from the
    // accepted call at 0 and not from the dropped one, and exactly two seconds is enough.
    for (const time of [0, 1500, 2000]) {
      jest.spyOn(Date, 'now').mockReturnValue(1e12 + time);
      await svc.scanCodeByData(`https://x?bId=${time}`);
    }
    expect(push.mock.calls).toMatchObject([
      ['CheckGoodsForm', { id: '0' }],
      ['CheckGoodsForm', { id: '2000' }],
    ]);
  });
});

test('a location is found by its number, and only a failure that is not silent makes a sound', async () => {
  const { svc } = await start();
  const lookUp = async (code: string, silent?: boolean) =>
    svc.getLocInfoByCode(await svc.parseCode({ code }), { silent });
  soundPlayer.played = [];

  expect(await lookUp('HW0002')).toMatchObject({ data: { name: 'A-02' } });
  expect(await lookUp('HW9', true)).toBeUndefined();
  // Checked before the next lookup, so that it covers both the successful one and the silent
  // failure.
  expect(soundPlayer.played).toEqual([]);
  expect(await lookUp('CWM:999,9999')).toBeUndefined();
  expect(soundPlayer.played).toEqual(['add_mat_interrupt.mp3']);
  // The 999 before the comma must not be sent as the id of the location.
  expect(service.callsOf(locationOps.info).at(-1)?.params.invId).not.toBe('999');
});

describe('loadStyleResultByCode', () => {
  test('resolves a local barcode without a request, and a unique code through the server', async () => {
    const { svc, set } = await start(UNI_CODES_ON);
    const { styleid, colorid, sizeid } = set.table(skus).get('500001');
    const byBarcode = await svc.loadStyleResultByCode(BARCODE);
    expect(byBarcode).toMatchObject({
      styleid,
      colorId: colorid,
      color: { sid: colorid },
      size: { sid: sizeid },
    });
    // Checked before the unique code is looked up, since that lookup does send a request.
    expect(service.calls).toEqual([]);
    expect(await svc.loadStyleResultByCode(UNI_CODE)).toEqual({ ...byBarcode, uniCode: UNI_CODE });
  });

  test('asks the server for a barcode that is not synchronised yet', async () => {
    const { svc } = await start();
    // Makes the local lookup miss, so that the style can only come from the server.
    jest.spyOn(container.resolve(GoodsDetailDao), 'getGoodsDetailWithBarcode').mockResolvedValue(undefined);
    expect(await svc.loadStyleResultByCode(BARCODE)).toMatchObject({ styleid: '10001' });
  });

  test('tells an unknown code from a server that cannot be reached', async () => {
    expect(await (await start()).svc.loadStyleResultByCode(UNI_CODE)).toBeUndefined();
    const { svc } = await start(UNI_CODES_ON);
    expect(await svc.loadStyleResultByCode('x'.repeat(2000))).toBeUndefined();
    // An unknown code gives undefined, but a server error has to reject, so that callers do not
    // take an outage for a code that does not exist.
    service.fail(scanOps.goodsOfUniCode, 500, 3);
    await expect(svc.loadStyleResultByCode(UNI_CODE)).rejects.toThrow();
  });
});

describe('unique codes', () => {
  // A line with three codes and room for two is cut to the first two and does not take 'd'. A code
  // that is already held is not added twice, and codes held as text come back as a list.
  test.each([
    [['a', 'b', 'c'], 2, 'd', ['a', 'b']],
    [undefined, 1, 'a', ['a']],
    [['a'], 3, 'a', ['a']],
    ['a,b', 3, 'c', ['a', 'b', 'c']],
  ])('a line with %j and room for %i takes %s', async (held, count, code, expected) => {
    const { svc } = await start(UNI_CODES_ON);
    expect(svc.updateUniCode({ data: { codes: held }, count, code, key: 'codes' })).toEqual({
      codes: expected,
    });
  });

  test('a code is found whole, in a text or a list', async () => {
    const { svc } = await start();
    // 'u2' is part of 'u22', so a plain text search would wrongly find it. The empty line shows
    // that lines without codes are accepted.
    const lines = [{}, { _fromUniCode: 'u1,u22' }, { _fromUniCode: ['u3'] }];
    expect(['u22', 'u3', 'u2'].map((code) => svc.billHasSameUniCodeSku(lines, code))).toEqual([
      true,
      true,
      false,
    ]);
  });

  // Type 10 does not decide: alone it leaves the piece free, and ahead of a 28 the piece is still
  // occupied. A returned 21 listed before one that is not returned makes the piece free. Ids and
  // flags may be numbers or text.
  test.each([
    [[{ billTypeId: 21, isReturn: '0' }], true],
    [[{ billTypeId: '10' }, { billTypeId: '28' }], true],
    [[{ billTypeId: '21', isReturn: 1 }, { billTypeId: '21' }], false],
    [[{ billTypeId: '10' }], false],
  ])('with the history %j a piece is occupied: %s', async (dataList, occupied) => {
    const { svc } = await start(STRICT);
    service.change(scanOps.billsOfUniCode, { dataList });
    expect(await svc.isUniCodeOccupied(UNI_CODE)).toBe(occupied);
  });

  test('concurrent checks share one request, and a failed one is forgotten', async () => {
    const { svc } = await start(STRICT);
    service.fail(scanOps.billsOfUniCode, { code: -1, msg: 'busy' });
    // All three checks start before the answer arrives and fail with the one request. The later
    // check sends the second request; a remembered failure would reject it too.
    const checks = await Promise.allSettled([1, 2, 3].map(() => svc.isUniCodeOccupied(UNI_CODE)));
    expect(checks.map(({ status }) => status)).toEqual(['rejected', 'rejected', 'rejected']);
    expect(await svc.isUniCodeOccupied(UNI_CODE)).toBe(false);
    expect(service.callsOf(scanOps.billsOfUniCode)).toHaveLength(2);
  });

  test('outside strict mode nothing is asked', async () => {
    const { svc } = await start(UNI_CODES_ON);
    expect(await svc.isUniCodeOccupied(UNI_CODE)).toBe(false);
    expect(service.calls).toEqual([]);
  });
});

test('sortSpusByColor keeps a line that is added while it waits, and stops at an unknown size', async () => {
  const { svc, set } = await start();
  container.resolve(AppStore).setCurrentAppMode(AppMode.WMS);
  // Takes the sizes that share a parent with the third entry and ranks them by `parenttypeid` as a
  // number, which is the order that the sorted lines must follow.
  const [small, medium, large] = set
    .table(sizeEntries)
    .all()
    .filter(({ parentid }, _, all) => parentid === all[2]?.parentid)
    .sort((a, b) => Number(a.parenttypeid) - Number(b.parenttypeid))
    .map(({ sid }) => sid);
  const line = (color: number, size?: string) => ({ mat_propdres_colorid: color, mat_propdres_sizeid: size });
  const style = { details: [line(2, large), line(1, small), line(2, small)] };
  const unknown = { details: [line(1, large), line(1, 'gone'), line(1, small)] };
  // Kept to prove by identity that a style with an unknown size keeps its very array, not just
  // equal lines.
  const untouched = unknown.details;

  const sorting = svc.sortSpusByColor([style, unknown]);
  // Replaces the array while the sort is still pending, so a sort that wrote back the lines it saw
  // at the start would lose the medium one. Colour 2 stays ahead of colour 1 because it came
  // first; only sizes are ranked within a colour.
  style.details = [...style.details, line(2, medium)];
  await sorting;
  expect(style.details).toEqual([line(2, small), line(2, medium), line(2, large), line(1, small)]);
  expect(unknown.details).toBe(untouched);
});
