/*
 * Follows an unsaved bill from the first write of its draft, through leaving the page, to the next
 * new bill that offers it again. Stores made from one session share the device storage, so
 * reopening one plays the part of coming back. The dialog is a mock, and the tests call its
 * recorded callbacks in place of the user. The change log tests need no store: they pass plain
 * records to buildBillLog and hand each summary to the next call.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { saleBillOps } from '@client/contract/saleBills';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { purchaseProfile } from '../billProfiles';
import { getFormItem, sameValue } from '../items/billFormItem';
import type { BillLine } from '../lines/billLine';
import { newGroup } from '../lines/groups';
import { testLine } from '../lines/testLines';
import { PayKey } from '../money/payWays';
import type { BillFormParams } from '../screen/BillFormParams';
import { offerDraft, useBillDataCache } from '../screen/useBillDataCache';
import { useBillOpening } from '../screen/useBillOpening';
import { useLeaveGuard } from '../screen/useLeaveGuard';
import { billSession, payments, quantities } from '../testBillSession';
import type { TestBillStore } from '../testBillStore';
import { storedDrafts } from '../testForms';
import { buildBillLog, type LogSummary } from './changeLog';
import type { DraftRecord } from './draftRecord';

const session = billSession();

/**
 * Undefined means that no draft is stored, while an empty array means that there is one without
 * lines, for example with only a customer and a remark.
 */
const storedQuantities = async (store: TestBillStore) => {
  const draft = await store.loadCacheFormData();
  return draft && quantities((draft.spu || []).flatMap(({ details }) => details));
};

/**
 * The mock does nothing, so a test answers by calling the recorded arguments: index 1 confirms,
 * index 2 declines, and index 3 holds the options with onBackKey.
 */
const questions = () => jest.spyOn(alertHelper, 'alertConfirm').mockImplementation(() => {});

describe('writing', () => {
  test('a bill of one line is on the device within 300 ms, and a run of edits is written once', async () => {
    const store = await session.open();
    jest.useFakeTimers();
    await store.setSkus([testLine()]);
    jest.advanceTimersByTime(300);
    expect(await storedQuantities(store)).toEqual([1]);
    expect(await storedQuantities(session.reopen(purchaseProfile))).toBeUndefined();

    const writes = jest.spyOn(keyValueStore, 'set');
    store.startTimer();
    for (const num of [1, 12, 123]) store.skuDidChnagedAtIndex({ num }, 0, '1');
    jest.advanceTimersByTime(5000);
    expect([await storedQuantities(store), writes.mock.calls.length]).toEqual([[123], 1]);

    store.deleteSPUForID('1');
    store.forceCleanCache();
    jest.advanceTimersByTime(5000);
    expect(await storedQuantities(store)).toBeUndefined();
  });

  test('a pause writes at once and holds the timer until the resume', async () => {
    const store = await session.open();
    const storedRemark = async () =>
      new Map((await store.loadCacheFormData())?.formData || []).get('remark')?.value;
    jest.useFakeTimers();
    store.startTimer();
    store.updateFormItemPropsForKey('remark', sameValue('a'));
    store.pauseTimer();
    store.updateFormItemPropsForKey('remark', sameValue('b'));
    // A start during the pause is only remembered, so five seconds later the stored remark is
    // still a, and the edit to b waits.
    store.startTimer();
    jest.advanceTimersByTime(5000);
    expect(await storedRemark()).toBe('a');
    store.resumeTimer();
    jest.advanceTimersByTime(1000);
    expect(await storedRemark()).toBe('b');
  });

  test('a failed write is tried again, and an edited bill writes nothing', async () => {
    const store = await session.open();
    await store.setSkus([testLine()]);
    // Only the first write fails. The content is the same at the second attempt, so a form that
    // took the failed write for done would skip it.
    jest.spyOn(keyValueStore, 'set').mockRejectedValueOnce(new Error('disk full'));
    store.cacheFormData();
    await store.draft.written;
    store.cacheFormData();

    const edited = session.reopen();
    // The ID makes this an edit of a stored bill. Its quantity 9 must not reach storage, where the
    // first store's 1 remains.
    edited.setID('5');
    await edited.setSkus([testLine({ num: 9 })]);
    edited.stopTimer();
    expect(await storedQuantities(store)).toEqual([1]);
  });
});

describe('leaving and coming back', () => {
  // Enters a customer and a remark besides the lines, so the guard asks even when the list is
  // empty. Returns the cleared mock, so that the next recorded call is the question about the
  // draft.
  async function leaveBill(lines: BillLine[]) {
    const store = await session.open();
    await store.setSkus(lines);
    store.updateFormItemPropsForKey('dwid', { value: 'Ann', paramValue: '7' });
    store.updateFormItemPropsForKey('remark', sameValue('By van'));
    store.saveCustomerItem({ id: '7', pricetype: '3' });
    const asked = questions();
    const done = jest.fn();
    renderHook(() => useLeaveGuard(store)).result.current(done);
    asked.mock.lastCall?.[1]?.();
    expect(done.mock.calls).toEqual([[false], [true]]);
    asked.mockClear();
    return asked;
  }

  test('a confirmed restore brings the bill back, keeps its draft and prices what lost its price', async () => {
    await session.open();
    const styleId = session.goods.addStyle();
    const unpriced = { price: '', realprice: '' };
    const asked = await leaveBill([
      testLine({ ...unpriced, sku: `${styleId}_2_3` }),
      testLine({ ...unpriced, sku: `${styleId}_2_4`, capability: '4' }),
      testLine({ ...unpriced, sku: '1_1_1' }),
    ]);

    const store = session.reopen();
    const afterRestore = jest.fn(() => store.repriceMissingPricesAfterRestore());
    renderHook(() => useBillDataCache(store, false, { afterRestore }));
    await waitFor(() => expect(asked).toHaveBeenCalled());
    await asked.mock.lastCall?.[1]?.();

    expect(await afterRestore.mock.results[0]?.value).toEqual({ filled: 1, skipped: 1 });
    expect(store.skus.map(({ price }) => price)).toEqual([300, '', '']);
    expect([store.customerItemValue, payments(store)]).toEqual(['7', { cash: 300 }]);
    expect(await storedQuantities(store)).toEqual([1, 1, 1]);
  });

  test('a declined draft is removed; a skipped or closed form and the back key leave it alone', async () => {
    const asked = await leaveBill([]);
    const store = session.reopen();
    const skipped = renderHook(() => useBillDataCache(store, true));
    skipped.unmount();
    // Unmounted before the asynchronous search for a draft can finish, so the question must not
    // turn up afterwards.
    renderHook(() => useBillDataCache(store)).unmount();
    expect(await storedQuantities(store)).toEqual([]);
    expect(asked).not.toHaveBeenCalled();

    renderHook(() => useBillDataCache(store));
    await waitFor(() => expect(asked).toHaveBeenCalled());
    asked.mock.lastCall?.[3]?.onBackKey?.();
    expect(await storedQuantities(store)).toEqual([]);
    asked.mock.lastCall?.[2]?.();
    expect(await storedQuantities(store)).toBeUndefined();
    expect(store.getAutoBackEnable().canBack).toBe(true);
  });

  test('the question names what is in the bill, and "Later" keeps it while the next one is sold', async () => {
    const asked = await leaveBill([testLine({ num: 4, price: 75, realprice: 75 })]);
    const store = session.reopen();
    renderHook(() => useBillDataCache(store));
    await waitFor(() => expect(asked).toHaveBeenCalled());
    const [question, , , options] = asked.mock.lastCall!;
    expect(question).toBe('You have an unsaved bill. Carry on with it?\nAnn, 4 pcs, ¥300');
    expect(options).toMatchObject({
      confirmTitle: 'Carry on',
      cancleTitle: 'Discard',
      backTitle: 'Later',
    });
    // The next bill is sold on the same store. Its save must leave the postponed draft alone, so
    // the 4 pieces are still found, not the 2 just sold.
    options?.onBackKey?.();
    await store.setSkus([testLine({ sku: `${session.goods.addStyle()}_2_3`, num: 2 })]);
    await store.save();
    expect(await storedQuantities(store)).toEqual([4]);
  });

  test('"Later" has the next new bill offer another half-written one, and then the first one again', async () => {
    const asked = await leaveBill([testLine({ num: 4 })]);
    const second = session.reopen();
    await second.setSkus([testLine({ num: 6 })]);
    second.stopTimer();
    await second.draft.written;
    const offered = [];
    // Traced through findDraft: with nothing postponed, the later draft of 6 comes first. Once 6
    // is postponed it has index 0 and 4 has -1, so 4 precedes it. With both postponed the indexes
    // are 0 and 1, and 6 is offered again.
    for (let count = 0; count < 3; count++) {
      await offerDraft(session.reopen()).asked;
      const [question, , , options] = asked.mock.lastCall!;
      offered.push(/\d+ pcs/.exec(String(question))?.[0]);
      options?.onBackKey?.();
    }
    expect(offered).toEqual(['6 pcs', '4 pcs', '6 pcs']);
  });

  const skus = [testLine({ num: 3 })];
  // The number is how many drafts remain after the last visit. Picked lines leave none, because
  // the page below still has them.
  test.each<[string, BillFormParams, number]>([
    ['its customer', {}, 1],
    ['copied lines', { skus, isFromCopy: true }, 1],
    ['lines that the page below keeps', { skus, isPicked: true }, 0],
  ])(
    'a new bill on which a page has put %s is left without a question or a draft, until more than its customer is entered',
    async (_, params, kept) => {
      await session.open();
      const asked = questions();
      // One visit to a new bill: the page fills it in, enter adds what the user does, and the
      // guard is asked to leave. The confirm callback runs only if a question was recorded, but
      // done must receive true either way.
      async function leave(enter?: (store: TestBillStore) => void) {
        const store = session.reopen();
        const afterNew = async () => {
          store.updateFormItemPropsForKey('dwid', { value: 'Ann', paramValue: '7' });
          await Promise.resolve();
          // The prices may arrive late.
          store.updateLines((line) => ({ ...line, price: 20, realprice: 20 }));
          store.handleTotalSumToPayway();
        };
        const page = renderHook(() => useBillOpening(store, params, { afterNew }));
        // Lets the opening and afterNew finish first, so that enter changes a bill whose lines
        // already have the price 20.
        await act(async () => {});
        enter?.(store);
        const done = jest.fn();
        renderHook(() => useLeaveGuard(store)).result.current(done);
        asked.mock.lastCall?.[1]?.();
        expect(done).toHaveBeenLastCalledWith(true);
        page.unmount();
        await store.draft.written;
      }
      await leave();
      await leave((store) => store.updateFormItemPropsForKey('dwid', { value: 'Bob', paramValue: '8' }));
      expect([asked.mock.calls.length, storedDrafts().size]).toEqual([0, 0]);
      await leave((store) => {
        // The pieces still match the 3 that were handed over, so the change from 20 to 15 shows
        // only in linesHashOf. A bill without lines gets a remark instead.
        if (store.skus.length) store.skuDidChnagedAtIndex({ price: 15, realprice: 15 }, 0, '1');
        else store.updateFormItemPropsForKey('remark', sameValue('urgent'));
      });
      const question = kept ? /kept for next time/ : /without saving/;
      expect(asked.mock.calls.map(([text]) => text)).toEqual([expect.stringMatching(question)]);
      expect(storedDrafts().size).toBe(kept);
    },
  );

  test('goods that were added to picked ones are kept when the bill is left', async () => {
    await session.open();
    const store = session.reopen();
    const page = renderHook(() => useBillOpening(store, { skus, isPicked: true }));
    // store.skus is read right after the render, so the picked line must be on the bill by then.
    // The 20 added pieces make the whole list worth a draft, picked line included.
    await act(async () => store.setSkus([...store.skus, testLine({ sku: '2_1_1', num: 20 })]));
    const asked = questions();
    renderHook(() => useLeaveGuard(store)).result.current(jest.fn());
    expect(asked.mock.lastCall?.[0]).toMatch('kept for next time');
    asked.mock.lastCall?.[1]?.();
    page.unmount();
    await store.draft.written;
    expect(await storedQuantities(session.reopen())).toEqual([3, 20]);
  });

  test('lines that only the page below has are kept if the app is closed', async () => {
    await session.open();
    const store = session.reopen();
    renderHook(() => useBillOpening(store, { skus, isPicked: true }));
    // Flushing without leaving stands for the app being closed. The page below would lose its
    // lines too, so they are written here, although leaving the page would keep no draft of them.
    await act(async () => store.draft.flush());
    await store.draft.written;
    expect(await storedQuantities(session.reopen())).toEqual([3]);
  });

  test.each<[string, BillFormParams]>([
    ['copied', { skus, isFromCopy: true }],
    ['picked', { skus, isPicked: true }],
  ])(
    '%s lines whose save had no response are not left without a question, and are kept',
    async (_, params) => {
      await session.open();
      const store = session.reopen();
      const page = renderHook(() => useBillOpening(store, params));
      await act(async () => {});
      // Without a response the bill may or may not be stored, so even lines that a page has filled
      // in are now worth a question and a draft.
      session.service.loseAnswer(saleBillOps.save, 3);
      await expect(store.save()).rejects.toThrow();
      const asked = questions();
      renderHook(() => useLeaveGuard(store)).result.current(jest.fn());
      expect(asked.mock.lastCall?.[0]).toMatch('The last save had no response.');
      asked.mock.lastCall?.[1]?.();
      page.unmount();
      await store.draft.written;
      expect(await storedQuantities(session.reopen())).toEqual([3]);
    },
  );

  test.each([
    ['an edited bill', 'This bill has unsaved changes.'],
    ['a new bill', 'Leave this page? Your entries are kept for next time'],
  ])(
    'who leaves %s after a save without a response is not told that nothing is saved',
    async (kind, before) => {
      const store = await session.open();
      const { service, goods } = session;
      if (kind === 'an edited bill') {
        store.setID(goods.post(goods.addPartner(), '10001', [{ num: 1 }]));
        await store.loadForm();
      } else await store.setSkus([testLine()]);
      store.updateFormItemPropsForKey('remark', sameValue('urgent'));
      const asked = questions();
      // Each call mounts a new guard and returns the latest text. If the second guard asked
      // nothing, the text from before the save would come back and fail the match.
      const question = () => {
        renderHook(() => useLeaveGuard(store)).result.current(jest.fn());
        return asked.mock.lastCall?.[0];
      };
      expect(question()).toMatch(before);
      service.loseAnswer(saleBillOps.save, 3);
      await expect(store.save()).rejects.toThrow();
      expect(question()).toMatch('The last save had no response.');
    },
  );

  // Each row changes one thing that the hash must cover. For the account, formHashOf appends its
  // id 7 to the paramValue of the payment, so the change shows although the amount stays the same.
  test.each<[string, (store: TestBillStore) => void]>([
    ['discount', (store) => store.skuDidChnagedAtIndex({ discount: 0.9 }, 0, '1', false)],
    ['real price', (store) => store.skuDidChnagedAtIndex({ realprice: 9 }, 0, '1', false)],
    ['remark', (store) => store.skuDidChnagedAtIndex({ rem: 'x' }, 0, '1', false)],
    ['charges', (store) => store.setSpecialGoods([{ id: 1, name: 'Freight', value: 5 }])],
    [
      'the offset',
      (store) =>
        store.saveVertifyData({ finpay_verifysum: 5, finpay_verifybillids: '1' }, { disbaleAutoSum: true }),
    ],
    [
      'the account of a payment',
      (store) => store.updateFormItemPropsForKey(PayKey.cash, { account: { id: '7', name: 'Till 2' } }),
    ],
  ])('the fingerprint notices a change of %s', async (_, change) => {
    const store = await session.open();
    await store.setSkus([testLine()]);
    const before = store.getFormHash();
    change(store);
    expect(store.getFormHash()).not.toBe(before);
  });
});

describe('change log', () => {
  // Each line gets a group of its own. The cash of 8 is the same in each record, so it appears in
  // a snapshot but not among the differences.
  const draft = (lines: BillLine[], remark = '', priceTypeSid?: string): DraftRecord => ({
    spu: lines.map((line) => newGroup(line)),
    specialSKU: '',
    formData: [
      ['remark', getFormItem(sameValue(remark))],
      ['finpay_cash', getFormItem(sameValue(8))],
    ],
    priceTypeSid,
  });

  test('a snapshot first, then only the differences', () => {
    const first = buildBillLog(
      undefined,
      draft([testLine({ rem: 'r' }), testLine({ sku: '2_1_1' })], '', '2'),
      '',
    );
    expect(first.logs).toEqual([
      '实时保存单据#快照 行数2 总数2 [A1 C1/S1 1 10 1 实价:10 备注:r; A2 C1/S1 1 10 1 实价:10] 表头{finpay_cash=8} priceTypeSid:2',
    ]);
    // The first line changes its quantity and loses its remark, while the text 10 counts as equal
    // to the number 10. The second has the same goods at another discount, so it is logged as an
    // addition.
    const lines = [
      testLine({ num: 3, price: '10' }),
      testLine({ discount: 0.8, realprice: 8 }),
      testLine({ sku: '3_1_1' }),
    ];
    const next = draft(lines, 'A'.repeat(81), '3');
    const second = buildBillLog(first.summary, next, '');
    // The new style becomes A3 although A2 is removed in the same step. The pieces are 3 + 1 + 1 =
    // 5, and 80 of the 81 letters are shown before the ellipsis.
    expect(second.logs).toEqual([
      "实时保存单据Δ 改 A1 C1/S1 num:1→3 rem:'r'→''; +A1 C1/S1 ×1 ¥10 折0.8 实价:8; +A3 C1/S1 ×1 ¥10 折1; -A2 C1/S1; " +
        `表头 remark:''→'${'A'.repeat(80)}…'; priceTypeSid:2→3 | 行数3 总数5`,
    ]);
    expect(buildBillLog(second.summary, next, '').logs).toEqual([]);
  });

  test('every twentieth change is followed by a snapshot', () => {
    let summary: LogSummary | undefined;
    // Index 0 is the opening snapshot, and indexes 1 to 19 are the first nineteen changes. Index
    // 20 is the twentieth, so its difference and a snapshot make 2 entries; index 21 is back to 1.
    const counts = Array.from({ length: 22 }, (_, num) => {
      const result = buildBillLog(summary, draft([testLine({ num })]), '');
      summary = result.summary;
      return result.logs.length;
    });
    expect(counts.slice(19)).toEqual([1, 2, 1]);
  });

  test.each([
    ['null', 'data为空'],
    ['{"spu":{}}', 'spu非数组(object)'],
    ['{"spu":[{}]}', 'spu[0].details非数组'],
    ['{"specialSKU":1}', 'specialSKU非数组(number)'],
    ['{"formData":[1]}', 'formData项非[key,item]'],
  ])('the broken record %s is logged whole', (text, reason) => {
    // toEqual treats an undefined property as absent, so this also checks that no summary is
    // returned. A next call that is given undefined begins with a snapshot.
    expect(buildBillLog(undefined, JSON.parse(text), text)).toEqual({
      logs: [`实时保存单据=>${text} diff失败:${reason}`],
    });
  });
});
