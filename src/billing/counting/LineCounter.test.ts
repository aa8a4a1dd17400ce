/*
 * Runs a real `LineCounter` on a bill store whose lines all carry one sample SKU, so that they
 * compete for the same pieces. `open` builds both and returns helpers that scan, read tags and
 * print the counts. The tests compare those prints, the alerts and the sounds after each step, and
 * many steps build on the counts that the previous one left.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { scanOps } from '@client/contract/scan';
import { soundPlayer } from '@client/platform/sound/simulator';
import { skus } from '../../../local-server/seed/goods';
import { uniCodeOf } from '../../../local-server/seed/uniCodes';
import type { BillLine } from '../lines/billLine';
import { testLine } from '../lines/testLines';
import { billSession } from '../testBillSession';
import { type CountOptions, LineCounter } from './LineCounter';

const session = billSession();

/** A bill with these lines of one sample SKU, and its counter. */
async function open(lines: Partial<BillLine>[], options?: CountOptions) {
  const store = await session.open({ enable_uni_code: '1', enable_uni_code_strict: '1' });
  const sample = session.set.table(skus).get('500001')!;
  const sku = [sample.styleid, sample.colorid, sample.sizeid].join('_');
  await store.setSkus(lines.map((fields) => testLine({ sku, ...fields })));
  const counter = new LineCounter(store, options);
  soundPlayer.played = [];
  // Prints a line as "count:codes". A line that was never counted gives ":", one that was set back
  // to zero gives "0:".
  const counts = () => store.skus.map((line) => `${line.recvnum ?? ''}:${line.countedCodes ?? ''}`);
  // Each character stands for one tag, so "abcd" is a read of four pieces.
  const read = (tags: string) =>
    counter.checkRFIdGoods([{ ...testLine({ sku, num: tags.length }), bindRfidList: [...tags] }]);
  const scan = (code: string) => counter.handleBarCodeByTip(code, 'pda');
  return { store, counter, sample, counts, read, scan };
}

test('scans, reads and typed counts follow each other, and keep as many codes as pieces', async () => {
  const alerts = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  const { store, counter, sample, counts, read, scan } = await open([{ num: 2 }, { num: 1 }]);
  const piece = uniCodeOf(sample.id, 1);
  const hash = store.getFormHash();

  // Both scans are under way before either is counted. The repeat is caught by the check after the
  // lookup, which gives one count and one alert.
  await Promise.all([scan(piece), scan(piece)]);
  expect(counts()).toEqual([`1:${piece}`, ':']);
  expect(alerts).toHaveBeenCalledTimes(1);
  expect(store.getFormHash()).not.toBe(hash);

  // The plan is 2 + 1 and one piece is counted. The first scan fills line one, the second goes to
  // line two, and the third finds no room and plays the sound.
  for (let count = 0; count < 3; count += 1) await scan(sample.barcode);
  expect(counts()).toEqual([`2:${piece}`, '1:']);
  expect(soundPlayer.played.at(-1)).toBe('count_out.mp3');
  expect([counter.totalReceiveNum, counter.isAllChecked(store.skus)]).toEqual([3, true]);

  // Four tags meet a plan of three. The first line takes 2 and the second the other 2, one above
  // its plan of 1, hence a single message.
  expect(read('abcd')).toEqual([expect.stringMatching(/Over the quantity/)]);
  expect(counts()).toEqual(['2:a,b', '2:']);
  // A read replaces the earlier counts instead of adding to them, so the second line falls to 0.
  expect(read('a')).toEqual([]);
  expect(counts()).toEqual(['1:a', '0:']);

  const [first] = store.lineRows.filter((row) => row.itemType === 'sku');
  // A typed count cuts the codes to its length, so 0 also drops "a". The planned total of 3 is
  // untouched.
  counter.handleCheckCountChanged(first!, 0);
  expect(counts()).toEqual(['0:', '0:']);
  expect(store.totalnum).toBe(3);
});

test('each code of a scanner is counted; the camera pauses between two', async () => {
  const { counter, sample, counts } = await open([{ num: 9 }], { scanInterval: 2.2 });
  const inputs = ['scanner', 'scanner', 'camera', 'camera', 'scanner', 'pda'] as const;
  await Promise.all(inputs.map((input) => counter.handleBarCodeByTip(sample.barcode, input)));
  // Of six codes sent at once, only the second camera scan falls within the 2.2 seconds and is
  // dropped.
  expect(counts()).toEqual(['5:']);
});

test('the codes that a bill was sent with neither refuse its pieces nor count as received', async () => {
  const alerts = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  const { store, counter, sample, counts, scan } = await open([{ num: 3 }]);
  const [first, second, third] = [1, 2, 3].map((piece) => uniCodeOf(sample.id, piece));
  store.updateLines((line) => ({ ...line, uniCodes: `${first},${second},${third}` }));
  // Before any scan, a save must not claim the loaded codes as received, so it sends 0 and no
  // codes.
  expect(counter.toSent(store.skus)).toMatchObject([{ recvnum: 0, uniCodes: undefined }]);

  await scan(second!);
  await scan(second!);
  expect([counts(), alerts.mock.calls.length]).toEqual([[`1:${second}`], 1]);
  await scan(first!);
  // Codes are kept in the order of the scans, not in that of the loaded list.
  expect(counts()).toEqual([`2:${second},${first}`]);
});

test('a check refuses a sold piece, and announces the others with their count', async () => {
  const alerts = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  const announce = jest.fn();
  const { sample, scan } = await open([{ num: 3 }], { refusesSold: true, announce });
  session.service.change(scanOps.billsOfUniCode, { dataList: [{ billTypeId: '21', isReturn: '0' }] });
  await scan(uniCodeOf(sample.id, 1));
  // The refused piece never reaches `announce`. The count of 1 further down shows that it was not
  // added either.
  expect([alerts.mock.calls.length, announce.mock.calls.length]).toEqual([1, 0]);
  await scan(uniCodeOf(sample.id, 2));
  expect(announce).toHaveBeenCalledWith(expect.objectContaining({ recvnum: 1 }));
});

test('a piece that is found while the bill is being saved is refused', async () => {
  const alerts = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  const { store, sample, counts, scan } = await open([{ num: 3 }]);
  // Stands in for a running save. The counter looks at this flag after the lookup, so the code is
  // found and only then refused.
  Object.defineProperty(store, 'isSaving', { value: true });
  await scan(sample.barcode);
  expect([counts(), alerts.mock.calls.length]).toEqual([[':'], 1]);
});

test('goods that do not fit are reported in an alert where the user wants to confirm them', async () => {
  const alerts = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  // The line is already counted up to its planned -1, so one more piece is over the quantity.
  const { scan, sample } = await open([{ num: -1, recvnum: -1 }], { confirmsMisfits: () => true });
  await scan(sample.barcode);
  await scan(session.set.table(skus).get('500002')!.barcode);
  await scan('nothing');
  expect(alerts.mock.calls.map(([message]) => String(message))).toEqual([
    expect.stringMatching(/^\[.+\/.+\/.+\] is over the quantity on the bill$/),
    expect.stringMatching(/^Not on this bill Goods: .+\/.+\/.+$/),
    expect.stringMatching(/nothing$/),
  ]);
});

test('a reload gives each line its own count back, also behind a new line of the same goods', async () => {
  const { store, counter, counts } = await open([{ pk: '2', num: 7 }, { pk: '1', num: 5 }, { num: 4 }]);
  const [first, second] = store.skus;
  // The second line finds its 4 by its `pk`. The count under "3" belongs to no current line, so
  // the first line without a match of its own takes it. Nothing is left for the third.
  counter.takeCounts([
    { ...second!, recvnum: 4 },
    { ...first!, pk: '3', recvnum: 2 },
  ]);
  expect(counts()).toEqual(['2:', '4:', ':']);
});
