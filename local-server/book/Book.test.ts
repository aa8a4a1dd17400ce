import { BillState } from '@client/contract/bills';
import { AccountSet } from '../core/AccountSet';
import { minus, negated, sumOf } from '../core/numbers';
import { Refusal } from '../core/Refusal';
import { Dice } from '../core/random';
import { sumRows } from '../core/sums';
import { accountSets } from '../seed/accounts';
import { type Bill, type BillInput, skuKey } from './Bill';
import { Book } from './Book';
import { openAmounts, partnerBalances } from './balances';
import { bookOf } from './bookOf';
import { purchaseKind } from './kinds/purchase';
import { saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';
import { pricedLine } from './lines';
import { stockOf } from './stock';

const by = { operatorId: '101' };
const shopIds = ['1', '2'];
const partnerIds = ['2001', '2002', '9001'];
const skus = ['1', '2', '3'].map((sizeId) => ({ styleId: '10001', colorId: '1', sizeId }));

function randomInput(dice: Dice, book: Book, ownId?: string): BillInput & { shopId: string } {
  const partnerId = dice.pick(partnerIds);
  const openAmount = openAmounts(book, ownId);
  const earlier = book.validBills().filter((bill) => bill.partnerId === partnerId && bill.id !== ownId);
  return {
    isPending: dice.chance(0.15),
    shopId: dice.pick(shopIds),
    partnerId,
    lines: dice
      .pickSome(skus, dice.int(0, 3))
      .map((sku) =>
        pricedLine(sku, { num: String(dice.int(-2, 9)), price: '19.9', discount: '0.85', cost: '7.1' }),
      ),
    payments: [{ way: 'finpay_cash', accountId: '1', amount: (dice.int(0, 9999) / 100).toString() }],
    verifications: dice
      .pickSome(earlier, dice.int(0, 1))
      .map(({ id }) => ({ billId: id, partnerId, amount: openAmount(id) })),
  };
}

function randomStep(dice: Dice, book: Book) {
  const { id } = dice.pick(book.bills()) ?? {};
  const step = dice.pick(['post', 'post', 'edit', 'edit', 'disable']);
  try {
    if (!id || step === 'post')
      book.post(dice.pick([saleKind, saleOrderKind, purchaseKind]), randomInput(dice, book), by);
    else if (step === 'edit') book.edit(id, randomInput(dice, book, id), by);
    else book.disable(id);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
  }
}

test.each(['a', 'b', 'c'])(
  'stock, balances and cash follow the valid bills through random changes (%s)',
  (seed) => {
    const dice = new Dice(seed);
    const book = new Book();
    for (let step = 0; step < 80; step += 1) {
      randomStep(dice, book);
      const valid = book.bills().filter(({ state }) => state === BillState.valid);
      const inflow = (bill: Bill, value: string) => (bill.kind === purchaseKind ? value : negated(value));

      for (const shopId of shopIds) {
        for (const sku of skus) {
          const moved = valid
            .filter((bill) => bill.shopId === shopId && bill.kind !== saleOrderKind)
            .map((bill) =>
              inflow(
                bill,
                sumRows(bill.lines, 'num', (line) => skuKey(line) === skuKey(sku)),
              ),
            );
          expect(stockOf(book, { shopId, ...sku })[0]?.num ?? '0').toBe(sumOf(moved));
        }
      }
      for (const partnerId of partnerIds) {
        const own = valid.filter((bill) => bill.partnerId === partnerId);
        const balance = sumOf(
          own.map((bill) =>
            minus(sumRows(bill.payments, 'amount'), bill.kind === saleOrderKind ? '0' : bill.total),
          ),
        );
        expect(partnerBalances(book)(partnerId)).toBe(balance);
        expect(sumOf(own.map(({ id }) => openAmounts(book)(id)))).toBe(balance);
      }
      const cash = valid.map((bill) => negated(inflow(bill, sumRows(bill.payments, 'amount'))));
      expect(sumRows(book.accountEntries, 'amount')).toBe(sumOf(cash));
    }
    expect(new Set(book.bills().map(({ state }) => state)).size).toBe(3);
  },
);

describe.each(accountSets.filter(({ isHuge }) => !isHuge))(
  'the sample bills of account set $epid',
  (profile) => {
    const sample = () => bookOf(new AccountSet(profile));

    it('are the same at each start, made in opening hours, and sell nothing that is out of stock', () => {
      const book = sample();
      const summary = (bills: Bill[]) =>
        bills.map(({ billno, createdAt, total }) => [billno, createdAt, total].join());
      expect(summary(sample().bills())).toEqual(summary(book.bills()));
      const hours = book.bills().map(({ createdAt }) => Number(createdAt.slice(11, 13)));
      expect(hours.filter((hour) => hour < 8 || hour > 18)).toEqual([]);
      expect(stockOf(book).filter(({ num }) => Number(num) < 0)).toEqual([]);
    });
  },
);
