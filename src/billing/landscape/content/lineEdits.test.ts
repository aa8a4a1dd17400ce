/*
 * Checks how typed text becomes a changed line or a refusal, and when a remark may be edited. The
 * tests share one session and open or reopen a bill with the parameters or the bill type their
 * case needs.
 */
import { i18n } from '@client/base/i18n/i18n';
import { AppBits } from '@client/contract/values';
import { runInAction } from 'mobx';
import { BillType } from '../../BillType';
import { testLine } from '../../lines/testLines';
import { billSession } from '../../testBillSession';
import { canEditRemark, changeDiscount, changeNum, changePrice } from './lineEdits';

const session = billSession();

test('a line in packs keeps its factor through every edit, and groups are rounded down', async () => {
  const store = await session.open({ sales_by_group: '1' });
  // The test line has a price of 10, so 2 packs of 12 make 2 × 12 × 10 = 240. A price of 20 on the
  // original 3 packs makes 3 × 12 × 20 = 720, and a discount of 0.5 makes 3 × 12 × 5 = 180.
  const packs = testLine({ num: 3, conversionCoefficient: 12 });
  expect(changeNum(store, packs, '2')).toMatchObject({ num: 2, total: 240 });
  expect(changePrice(store, packs, '20')).toMatchObject({ realprice: 20, total: 720 });
  expect(changeDiscount(store, packs, '0.5')).toMatchObject({ price: 10, realprice: 5, total: 180 });

  // 30 / 12 is 2.5 and becomes 2, while -30 / 12 is -2.5 and becomes -3: the cut goes to the lower
  // number, not towards zero.
  const grouped = testLine({ numberOfGroup: 12 });
  expect(['30', '-30'].map((text) => changeNum(store, grouped, text))).toMatchObject([
    { groupnum: 2 },
    { groupnum: -3, total: -300 },
  ]);
});

test('a quantity typed without a sign keeps a return a return', async () => {
  const store = await session.open();
  // The minus can come from the line itself or from isOnlyReturnGoods. With noBeNegative the same
  // typed 2 stays positive, even on a return.
  const returned = testLine({ num: -6 });
  expect(changeNum(store, returned, '2')).toMatchObject({ num: -2, total: -20 });
  expect(changeNum(store, testLine(), '2', { isOnlyReturnGoods: true })).toMatchObject({ num: -2 });
  expect(changeNum(store, returned, '2', { noBeNegative: true })).toMatchObject({ num: 2 });
});

test('input that is no number or out of range is refused with a message', async () => {
  const store = await session.open();
  // Each entry holds a function, the texts it must refuse and the key of the expected message. A
  // lone "-" or "." is what a number looks like while it is half typed.
  const refusals = [
    [changeNum, ['-', '.', ''], 'enterNumber'],
    [changeNum, ['0'], 'quantityNotZero'],
    [changePrice, ['-', '.'], 'enterNumber'],
    [changeDiscount, ['.', '0', '-1'], 'discountMustBePositive'],
  ] as const;
  for (const [change, texts, message] of refusals) {
    for (const text of texts) expect(change(store, testLine(), text)).toBe(i18n.t(message));
  }
  expect(changeNum(session.reopen({ billType: BillType.check }), testLine(), '0')).toMatchObject({ num: 0 });
});

test('the remark of a function note is locked, and that of a special price needs a right on sales only', async () => {
  const sale = await session.open();
  // With this right taken away, the bill type decides about the special line: the sale locks its
  // remark, the purchase leaves it open.
  jest.spyOn(sale.bizParamStore, 'canEditSpecialPriceMatRem').mockReturnValue(false);
  const { usertStore } = sale;
  runInAction(() => Object.assign(usertStore, { user: { ...usertStore.user, appBits: AppBits.Pro } }));
  const special = testLine({ specialpriceflag: '1' });
  expect([
    canEditRemark(sale, testLine()),
    canEditRemark(sale, testLine({ capability: '64' })),
    canEditRemark(sale, special),
    canEditRemark(session.reopen({ billType: BillType.Purchase }), special),
  ]).toEqual([true, false, false, true]);
});
