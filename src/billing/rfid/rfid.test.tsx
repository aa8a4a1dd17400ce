/*
 * Tests the reading of tags, the tunnel and the hand-back of goods to a bill, using a simulated
 * reader and a local test service. The service and its account set are started once and shared, so
 * a sale or style that one test adds is still there for those after it. Most reading tests go
 * through open, which places tags in range and opens a store, and then readAll, which runs one
 * pass. What the store hands back lands in `confirmed`, unless a test passes its own onConfirm.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { layers } from '@client/base/dialogs/layers';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { rfidOps } from '@client/contract/rfid';
import { boundSampleTags, unboundSampleTags } from '@client/platform/rfid-reader/sampleTags';
import { rfidReader } from '@client/platform/rfid-reader/simulator';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { when } from 'mobx';
import type { Navigation } from '@/core/navigation/Navigation';
import { ScanStateType } from '@/core/rfid/ScanStateType';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { bookOf } from '../../../local-server/book/bookOf';
import { saleKind } from '../../../local-server/book/kinds/sale';
import type { AccountSet } from '../../../local-server/core/AccountSet';
import { styles } from '../../../local-server/seed/goods';
import { tagChanges } from '../../../local-server/seed/rfidTags';
import { TestService } from '../../../local-server/testing';
import { BillType } from '../BillType';
import { testLine } from '../lines/testLines';
import { getRFIDSkus, refreshSkuPrice } from './handBack';
import { type RFIDResultProps, RFIDSearchType, type TagLine } from './RFIDResultProps';
import { RFIDResultStore } from './RFIDResultStore';
import { RFIDResultViewModal } from './RFIDResultViewModal';
import { getSpuListNoPrice, isEpcValid } from './tagLines';

const { Sale, Purchase, transferOut, PurchaseBatch } = BillType;
const tags = boundSampleTags();

let service: TestService;
let set: AccountSet;
let store: RFIDResultStore | undefined;
let confirmed: TagLine[];

beforeAll(async () => {
  service = await TestService.start();
  // With default_stdprice at '1', goods without a more specific price type are expected at
  // stdprice1.
  set = await startLoadedTestSession(service, { params: { default_stdprice: '1', movesumprice: '7' } });
  await container.resolve(UserStore).loadPersonalSettingMessage();
});
afterAll(() => service.stop());
afterEach(() => {
  // The store is closed while fake timers and mocks are still in place, because timers set on the
  // fake clock can't be cleared through the real one.
  store?.close();
  rfidReader.reset();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

function open(type: string, inRange: string[], props: Partial<RFIDResultProps> = {}) {
  // The type decides which device the store works with: here 'bf' gives single mode, and types
  // with 'ttySMT' give the tunnel.
  jest.spyOn(container.resolve(UserStore), 'getRFIDType').mockReturnValue(type);
  rfidReader.place(inRange);
  const onConfirm = (lines: TagLine[]) => {
    confirmed = lines;
  };
  // props are spread last, so a test can replace any of these defaults, onConfirm included.
  store = new RFIDResultStore({
    billType: Sale,
    isWant: true,
    navigation: {} as Navigation,
    onConfirm,
    ...props,
  } as RFIDResultProps);
  store.open();
  return store;
}

/**
 * Each `when` waits for an exact value, so a wrong count or end state shows up as a timeout of the
 * test and not as a failed comparison. The count includes tags that belong to no goods.
 */
async function readAll(sheet: RFIDResultStore, count: number, state = ScanStateType.end) {
  sheet.retryScan();
  await when(() => sheet.readCount === count);
  sheet.stopScan();
  await when(() => sheet.scanState === state);
}

/** The SKU of the sample tags with this index, five tags each. */
function skuOf(index: number) {
  const { styleId, colorId, sizeId } = set.table(tagChanges).all()[index]!;
  return `${styleId}_${colorId}_${sizeId}`;
}

describe('reading', () => {
  test("new tags merge into copies of the bill's lines, whose own tags are ignored and kept", async () => {
    // Freezing makes a write to the held line throw, which proves that the merge works on copies.
    // The freeze is shallow.
    const held = Object.freeze({
      ...testLine({ sku: skuOf(0), num: 2, price: 9.9 }),
      _fromUniCode: tags.slice(0, 2),
    });
    // Seven tags are in range, but the first two are already on the held line. That leaves four
    // bound tags and one unbound, hence a count of 5 and one warning.
    const sheet = open('ybx', [...tags.slice(0, 6), ...unboundSampleTags(1)], { skus: [held] });
    await readAll(sheet, 5, ScanStateType.waring);
    expect(rfidReader.beeps).toBe(5);
    expect(sheet.result.warnings).toEqual([{ epc: unboundSampleTags(1)[0] }]);

    await sheet.confirm();
    const price = Number(set.table(styles).get('10002').stdprice1);
    // Tags 2 to 4 raise the held line from 2 to 5 pieces at its own price, 5 × 9.9 = 49.5. Tag 5
    // belongs to the next SKU and becomes a line at the list price.
    expect(confirmed).toMatchObject([
      { num: 5, total: 49.5, uniCodes: tags.slice(0, 5).join(), _fromUniCode: tags.slice(0, 5).join() },
      { num: 1, price, total: price, uniCodes: tags[5] },
    ]);
  });

  test('only goods, or tags that may belong to some, make closing the sheet ask', async () => {
    // Tags that are passed in with the props don't count as goods read by this sheet.
    expect(open('ybx', [], { rfidList: tags.slice(0, 2) }).holdsGoods).toBe(false);
    store?.close();
    const unknown = open('ybx', unboundSampleTags(2));
    await readAll(unknown, 2, ScanStateType.waring);
    expect(unknown.holdsGoods).toBe(false);
    unknown.close();
    // The same question is asked twice: during the pass, when the tags may still turn out to be
    // goods, and after its end.
    const known = open('ybx', tags.slice(0, 2));
    known.retryScan();
    await when(() => known.readCount === 2);
    expect(known.holdsGoods).toBe(true);
    known.stopScan();
    await when(() => known.scanState === ScanStateType.end);
    expect(known.holdsGoods).toBe(true);
  });

  test('the back key asks before it closes a sheet that has read goods', async () => {
    jest.spyOn(container.resolve(UserStore), 'getRFIDType').mockReturnValue('ybx');
    rfidReader.place(tags.slice(0, 2));
    render(
      <LocalizationProvider>
        <DialogHost />
      </LocalizationProvider>,
    );
    // No billType is given, and onConfirm does nothing, since this test never confirms.
    const props = { isWant: true, navigation: {} as Navigation, onConfirm() {} };
    act(() => RFIDResultViewModal.showRFIDResultView(props));
    fireEvent.press(await screen.findByText('Start scanning'));
    await waitFor(() => expect(screen.getByTestId('rfid_count')).toHaveTextContent('2'));
    // Leaving the front layer stands for the back key. The count must still be on screen
    // afterwards, because the question alone may not close the sheet.
    act(() => layers.leave(layers.front!.id));
    await screen.findByText('Leave this page without saving?');
    expect(screen.getByTestId('rfid_count')).toBeOnTheScreen();
  });

  test('a sold piece is left out of another sale, but taken as a return and by its own bill', async () => {
    const book = bookOf(set);
    const sold = book.lines(saleKind).at(-1)!;
    // The bill is split off and the id cleared, so that the copy is posted as a new line of one
    // piece that carries tag 100.
    const { bill, ...line } = sold;
    const input = {
      shopId: bill.shopId,
      lines: [{ ...line, id: undefined, num: '1', uniCodes: [tags[100]!] }],
    };
    // Posting straight into the server's book makes tag 100 a sold piece without going through the
    // sheet.
    book.post(saleKind, input, { operatorId: bill.operatorId, time: bill.createdAt });

    const sale = open('ybx', tags.slice(100, 103));
    await readAll(sale, 3);
    // All three tags are counted as read, but the sold one is filtered out, which leaves 2 pieces.
    expect([sale.result.filteredCount, sale.skuCount]).toEqual([1, 2]);
    sale.close();
    const back = open('ybx', tags.slice(100, 103), { isWant: false });
    await readAll(back, 3);
    // A return accepts the sold piece, and its pieces count as negative.
    expect([back.result.filteredCount, back.skuCount]).toEqual([0, -3]);
    back.close();
    // With five tags to an SKU, tag 100 is the first of index 20. Since the saved bill already
    // holds it, the sale that it is on is this bill's own, and nothing is filtered.
    const savedSkus = [{ ...testLine({ sku: skuOf(20), num: 1 }), uniCodes: tags[100] }];
    const edit = open('ybx', tags.slice(100, 103), { savedSkus });
    await readAll(edit, 3);
    expect([edit.result.filteredCount, edit.skuCount]).toEqual([0, 3]);
  });

  test('a delivery is matched against the bill in pieces, and a failed check can be repeated', async () => {
    // One pack with a coefficient of 5 stands for 5 pieces, so the bill expects 5 of the first SKU
    // and 4 of another.
    const boxOfFive = { ...testLine({ sku: skuOf(0), num: 1 }), conversionCoefficient: 5 };
    const skus = [boxOfFive, testLine({ sku: skuOf(2), num: 4 })];
    const sheet = open('ybx', tags.slice(2, 7), { isDeliver: true, skus });
    // The spy is set before the pass so that the alert can't be missed, and its promise resolves
    // when the alert is called.
    const alerted = new Promise((resolve) => jest.spyOn(alertHelper, 'alert').mockImplementation(resolve));
    // The failed check leaves the state at stop instead of end. The second stopScan below repeats
    // the check without reading the tags again.
    service.fail(rfidOps.check, { code: -1, msg: 'Busy' });
    await readAll(sheet, 5, ScanStateType.stop);
    await alerted;
    // Lets the promise callbacks that are already queued run before the check is repeated.
    await new Promise(setImmediate);
    sheet.stopScan();
    await when(() => sheet.scanState === ScanStateType.end);

    // Tags 2 to 4 match the first SKU, tags 5 and 6 belong to one that isn't on the bill, and the
    // 4 pieces of the other billed SKU were not read.
    expect([sheet.skuCount, sheet.unMatchCount, sheet.unFindCount]).toEqual([3, 2, 4]);
    await sheet.confirm();
    // The matched line reports 5 billed less 3 read as a diffnum of 2. The unmatched pieces are
    // handed back too.
    expect(confirmed).toMatchObject([{ num: 3, originNum: 5, diffnum: 2 }, { num: 2 }]);
  });

  test('counting needs chosen goods, and polls their counts while it reads', async () => {
    const sheet = open('ybx', [tags[0]!, tags[1]!, tags[1999]!], { isCheck: true, billType: BillType.check });
    // No goods are chosen yet, so this first attempt must leave the reader idle.
    sheet.retryScan();
    expect(rfidReader.isReading).toBe(false);
    sheet.chooseGoods([{ id: '10001', code: 'A', name: '' }]);
    expect(sheet.countsText).toBe('A(0)');
    sheet.retryScan();
    // The counts arrive while the scan is still running, so the test doesn't stop it first.
    await when(() => sheet.spuCount > 0);
    expect(sheet.scanState).toBe(ScanStateType.scan);
    expect(sheet.countsText).toMatch(/^A\(2,.+\/.+×2\)$/);
    // Tag 1999 is bound to a style other than the chosen one, so it becomes a warning that names
    // its goods.
    expect(sheet.result.warnings).toMatchObject([{ epc: tags[1999], goods: { bindCount: '1' } }]);
  });

  test('with the type goods, the caller gets priced style groups', async () => {
    const onConfirm = jest.fn();
    const sheet = open('ybx', [...tags.slice(0, 2), tags[1999]!], { type: RFIDSearchType.goods, onConfirm });
    await readAll(sheet, 3);
    await sheet.confirm();
    const price = Number(set.table(styles).get('10001').stdprice1);
    // The groups keep their lines and tags under data. The two tags of style 10001 form one group,
    // and the third tag forms another.
    expect(onConfirm.mock.lastCall[0]).toMatchObject([
      { mat_propdres_styleid: '10001', num: 2, price, data: [{ num: 2, bindRfidList: tags.slice(0, 2) }] },
      { num: 1 },
    ]);
  });

  test('a chosen power goes to the reader, and the next opening shows it', async () => {
    const sheet = open('ybx', []);
    // The mocked action sheet answers at once with 20, as if the user had picked it.
    jest.spyOn(actionSheet, 'showActionSheetWithOptions').mockImplementation((_, choose) => choose?.(20));
    sheet.reader.choosePower();
    expect([rfidReader.power, sheet.reader.powerTitle]).toEqual([20, 'Power (20)']);
    sheet.close();
    rfidReader.reset();

    // This is a new store on a reader that was reset, so the title shows that the choice outlives
    // the sheet where it was made.
    const { reader } = open('ybx', []);
    await reader.initRFIDPower('show');
    expect(reader.powerTitle).toBe('Power (20)');
  });

  test('single mode lists the latest style first, and confirms tags that are not listed yet', async () => {
    const sheet = open('bf', [tags[0]!, tags[1999]!]);
    sheet.retryScan();
    await when(() => sheet.spuCount === 2);
    // Tag 0 was placed first, so its style has moved down to index 1.
    expect(sheet.result.groups[1]?.mat_propdres_styleid).toBe('10001');
    rfidReader.place([tags[1]!]);
    await when(() => sheet.readCount === 3);
    // Confirming without stopScan is the point here: the tag that was just read must be among the
    // 2 pieces of its style.
    await sheet.confirm();
    expect(confirmed.map(({ num }) => num)).toEqual([2, 1]);
  });
});

describe('timers', () => {
  beforeEach(() => jest.useFakeTimers());

  test('a pass times out after 30 s despite new tags; a later tag disables the controls for one second', () => {
    const sheet = open('ybx', [], { autoScan: true });
    // The tag appears at 25 s and the clock then runs to 31 s. If a new tag restarted the 30 s,
    // the pass would not have timed out yet.
    jest.advanceTimersByTime(25_000);
    rfidReader.place(tags.slice(0, 1));
    jest.advanceTimersByTime(6000);
    expect([sheet.readCount, sheet.reader.isTimedOut]).toEqual([1, true]);
    rfidReader.place(tags.slice(0, 2));
    jest.advanceTimersByTime(100);
    expect(sheet.reader).toMatchObject({ isTimedOut: false, areControlsEnabled: false });
    jest.advanceTimersByTime(1000);
    expect(sheet.reader.areControlsEnabled).toBe(true);
  });

  test("the device's key starts, pauses and continues without dropping tags", () => {
    const sheet = open('ybx', tags.slice(0, 3));
    jest.advanceTimersByTime(1000);
    // Each step presses the key and moves the range on by one tag. Tag 3 comes into range during
    // the pause, so the count stays at 3; after continuing, tags 3 and 4 raise it to 5.
    const states = [3, 4, 5].map((inRange) => {
      rfidReader.emit({ type: 'onKeyDown' });
      jest.advanceTimersByTime(1);
      rfidReader.place(tags.slice(inRange - 3, inRange));
      jest.advanceTimersByTime(100);
      return `${sheet.scanState} ${sheet.readCount}`;
    });
    expect(states).toEqual(['scan 3', 'pause 3', 'scan 5']);
  });

  test('the tunnel carries goods in, closes its doors and reads; its stop releases them', () => {
    const sheet = open('/dev/ttySMT0', tags.slice(0, 3));
    // The first check comes at 500 ms and polls follow every 200 ms, so one poll can open the
    // doors and the next start the conveyors within this second.
    jest.advanceTimersByTime(1000);
    expect(rfidReader.tunnel).toMatchObject({ entryOpen: true, exitOpen: true });
    expect(rfidReader.conveyors.size).toBe(3);
    jest.advanceTimersByTime(2000);
    expect(rfidReader.tunnel).toMatchObject({ entryOpen: false, exitOpen: false });
    expect([rfidReader.conveyors.size, sheet.readCount]).toEqual([0, 3]);
    sheet.stopTunnel();
    // Runs well past the 5 s of a reading, to show that no timer from the stopped cycle still
    // acts.
    jest.advanceTimersByTime(10_000);
    expect([sheet.scanState, rfidReader.isReading, rfidReader.tunnel.entryOpen]).toEqual([
      'wait',
      false,
      true,
    ]);
  });

  test.each([
    [{ blocked: true }, /can't start/],
    [{ operational: false }, /alarm/],
  ])('the alarm %j ends the cycle before a door opens', (flags, message) => {
    const alert = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
    const sheet = open('ttySMT', tags.slice(0, 3));
    // 550 ms lies between the first check at 500 ms and the first poll 200 ms later. The tunnel
    // therefore counts as ready, and the changed flag meets the cycle before any door command.
    jest.advanceTimersByTime(550);
    Object.assign(rfidReader.tunnel, flags);
    jest.advanceTimersByTime(5000);
    // Comparing the whole list of calls also proves that the alarm is raised once, although the
    // clock runs on for 5 s.
    expect(alert.mock.calls).toEqual([[expect.stringMatching(message)]]);
    expect([sheet.scanState, rfidReader.tunnel.entryOpen]).toEqual(['wait', false]);
  });

  // The times fall into different phases: 100 ms is before the first check, at 1000 ms the
  // conveyors are running, and at 3000 ms the tags are being read.
  test.each([100, 1000, 1700, 3000])(
    'closing after %i ms leaves nothing running and the doors open',
    (time) => {
      const sheet = open('ttySMT', tags.slice(0, 3));
      jest.advanceTimersByTime(time);
      sheet.close();
      jest.advanceTimersByTime(10_000);
      expect(rfidReader).toMatchObject({
        type: undefined,
        isReading: false,
        tunnel: { entryOpen: true, exitOpen: true },
      });
      expect(rfidReader.conveyors.size).toBe(0);
    },
  );
});

// The rows give the bill, whether it takes or returns, the tag's last bill type with its return
// flag, and the answer. After type 21 without return, a sale is refused and its return accepted; a
// return flag of 1 turns both round. Where a purchase and a sale have the same other values, their
// answers are opposite.
test.each([
  [Sale, true, '21', '0', false],
  [Sale, true, '21', '1', true],
  [Sale, true, '10', '0', true],
  [Sale, true, '10', '1', false],
  [Sale, true, '30', '0', true],
  [Sale, false, '21', '0', true],
  [Sale, false, '21', '1', false],
  [Sale, false, '10', '0', false],
  [Purchase, true, '10', '1', true],
  [Purchase, true, '10', '0', false],
  [Purchase, true, '21', '1', false],
  [Purchase, false, '10', '0', true],
  [Purchase, false, '21', '1', true],
  [Purchase, false, '21', '0', false],
])(
  'kind %i, taking %s, after bill type %s with return %s: valid %s',
  (kind, isWant, billTypeId, isReturn, valid) => {
    expect(isEpcValid({ billTypeId, isReturn }, kind, isWant)).toBe(valid);
  },
);

describe('handing back', () => {
  // Gives a line as many tags as it has pieces, which works up to 3.
  const read = (sku: string, num: number) => ({
    ...testLine({ sku, num }),
    bindRfidList: [...'abc'].slice(0, num),
  });

  // The second value is the field that the price must come from, and undefined means a price of 0.
  // The price type of the request outranks the customer's, and a customer with id '0' counts as
  // none. A priceTypeSid of '0' is a non-empty string, so it is used and doesn't fall back to the
  // default.
  test.each([
    [{ customer: { id: '5', pricetype: '2' } }, 'stdprice2'],
    [{ customer: { id: '5', pricetype: '9' } }, 'stdprice1'],
    [{ customer: { id: '0', pricetype: '2' } }, 'stdprice1'],
    [{ customer: { id: '5', pricetype: '2' }, priceTypeSid: '3' }, 'stdprice3'],
    [{ billType: Purchase }, 'purprice'],
    [{ billType: transferOut }, undefined],
    [{ priceTypeSid: '0' }, undefined],
  ] as const)('a return with %j is priced from %s', async (request, field) => {
    // Style 999999 isn't on the device, so its line gets the negative sign of a return but no
    // price.
    const groups = getSpuListNoPrice([read('10001_1_1', 2), read('999999_1_1', 3)]);
    const [known, unknown] = await refreshSkuPrice(groups, { isWant: false, ...request });
    const price = field ? Number(set.table(styles).get('10001')[field]) : 0;
    expect(known?.data).toMatchObject([{ num: -2, price }]);
    // toBeCloseTo also accepts the -0 that -2 * 0 gives, which toBe would tell apart from 0.
    expect(known?.data[0]?.total).toBeCloseTo(-2 * price);
    expect(unknown).toMatchObject({ num: -3, data: [{ num: -3 }] });
  });

  test('a style that another device has just added has its price', async () => {
    // The style goes straight into the server's table, so the device can't know it at the first
    // lookup and has to wait for new records.
    const { id } = set.table(styles).add({ ...set.table(styles).get('10003'), id: '', stdprice1: '77' });
    const [group] = await refreshSkuPrice(getSpuListNoPrice([read(`${id}_1_1`, 1)]), { isWant: true });
    expect(group?.data).toMatchObject([{ price: 77 }]);
  });

  test('a return stays apart from a sale, and packs become pieces', () => {
    const packs = { ...testLine({ sku: '1_1_1', num: 2, price: 10 }), conversionCoefficient: 12 };
    // 2 packs of 12 are 24 pieces, and the read adds one to make 25, at 10 each. The negative read
    // has the same SKU but keeps its own line and tags.
    const lines = getRFIDSkus([packs], [read('1_1_1', 1), { ...read('1_1_1', 2), num: -2 }]);
    expect(lines).toMatchObject([
      { num: 25, total: 250, uniCodes: 'a', conversionCoefficient: undefined },
      { num: -2, uniCodes: 'a,b' },
    ]);
  });

  test("a line's hands follow the pieces that are read into it", () => {
    const held = { ...testLine({ sku: '1_1_1', num: 2 }), numberOfGroup: 2, groupnum: 1 };
    // 2 held and 3 read make 5 pieces; at 2 pieces to a hand that is 2.5, cut to 2 whole hands.
    expect(getRFIDSkus([held], [read('1_1_1', 3)])).toMatchObject([{ num: 5, groupnum: 2 }]);
  });

  test('a purchase batch refuses a style without a provider', () => {
    // A mainDwid of '0' counts as no provider. The error must start with the style's shown id, so
    // that the user can tell which goods are meant.
    const line = { ...read('1_1_1', 1), show_mat_propdres_styleid: 'A1', mainDwid: '0' };
    expect(() => getRFIDSkus([], [line], PurchaseBatch)).toThrow(/^A1 No supplier/);
  });
});
