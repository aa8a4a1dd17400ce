import { bookOf } from '../../../local-server/book/bookOf';
import { Dice } from '../../../local-server/core/random';
import { DISCOUNT_KEY } from '../items/billDiscount';
import { sameValue } from '../items/billFormItem';
import { getSKUKey } from '../lines/billLine';
import { testLine } from '../lines/testLines';
import { billSession } from '../testBillSession';
import type { TestBillStore } from '../testBillStore';

const session = billSession();
const BILLS = 20;
const STYLES = ['10001', '10002', '10003', '10004', '10005', '10006'];

type Step = (form: TestBillStore) => unknown;

const skuOf = (style: string) => `${style}_1_1`;

/** Something that a person does to the line of a style, or to add it. */
function changeLine(dice: Dice, style: string): Step {
  const amount = dice.int(1, 9);
  const edit = (change: object) => (form: TestBillStore) => form.skuDidChnagedAtIndex(change, 0, style);
  const add: Step = (form) => {
    const line = testLine({ sku: skuOf(style), num: amount, price: 30 + amount });
    form.caculateOneGoodsPrice(line, undefined);
    return form.setSkus([...form.skus, line]);
  };
  const change = dice.pick<Step>([
    edit({ num: amount }),
    edit({ rem: `Note ${amount}` }),
    (form) => form.updateSPUPriceForID(style, 10 + amount),
    (form) => form.deleteSPUForID(style),
  ]);
  return (form) => (form.skus.some((line) => getSKUKey(line) === skuOf(style)) ? change : add)(form);
}

const billSteps = (freight: number): Step[] => [
  (form) => {
    form.updateFormItemPropsForKey(DISCOUNT_KEY, sameValue('0.85'));
    form.prices.applyDiscount();
  },
  (form) => form.updateFormItemPropsForKey('remark', sameValue('Call')),
  (form) => form.setSpecialGoods([{ id: '901', name: 'Freight', value: freight }]),
];

async function open(pk: string) {
  const form = session.reopen();
  form.setID(pk);
  await form.loadForm();
  return form;
}

async function change(form: TestBillStore, steps: readonly Step[]) {
  for (const step of steps) await step(form);
  form.handleTotalSumToPayway();
  return form.save();
}

const shownTotals = ({ totalnum: num, totalsum: sum }: TestBillStore) => ({ num, sum });

const BEFORE = [/(\d+) → \d+ pcs/, /¥([\d.,]+) →/];
const AFTER = [/(\d+) pcs/, /¥([\d.,]+)$/];

/** The totals that a part of the question names. */
function totalsIn(part: string, figures: readonly RegExp[]) {
  const [total = ''] = /^Total: .*/m.exec(part) ?? [];
  const [num, sum] = figures.map((figure) => figure.exec(total)?.[1]);
  return { ...(num && { num: Number(num) }), ...(sum && { sum: Number(sum.replaceAll(',', '')) }) };
}

const stored = (pk: string) => {
  const { lines, charges, total, remark, extra, payments } = bookOf(session.set).get(pk);
  const figures = [...lines, ...charges].map(
    ({ styleId, num, price, discount, realprice, total: amount, remark: note }) =>
      [styleId, num, price, discount, realprice, amount, note].join(' '),
  );
  const paid = payments.map(({ amount }) => amount).join();
  return { lines: figures.sort(), total, paid, remark, discount: extra['maindiscount'] };
};

test('two people who change different things save the same, one after the other or at the same time', async () => {
  const first = await session.open({ sales_discount_mode: '1' });
  for (let seed = 0; seed < BILLS; seed += 1) {
    const dice = new Dice(`bill ${seed}`);
    const held = dice.pickSome(STYLES, 4);
    const sell = async () => {
      first.setModel(null);
      await first.setSkus(held.map((style) => testLine({ sku: skuOf(style), num: 3, price: 20 })));
      first.handleTotalSumToPayway();
      return (await first.save()).pk!;
    };
    const [theirs, own]: [Step[], Step[]] = [[], []];
    for (const style of STYLES) dice.pick([theirs, own, []]).push(changeLine(dice, style));
    for (const step of billSteps(dice.int(1, 20))) dice.pick([theirs, own]).push(step);

    const oneByOne = await sell();
    await change(await open(oneByOne), theirs);
    await change(await open(oneByOne), own);

    const atOnce = await sell();
    const [mine, colleague] = [await open(atOnce), await open(atOnce)];
    const loaded = shownTotals(mine);
    await change(colleague, theirs);
    const { extErrorInfo, message } = await change(mine, own).catch((error) => error);
    const seen = shownTotals(mine);
    await mine.saveOver(extErrorInfo.version, extErrorInfo.settledByOthers);
    const { unseenMoney } = mine.payment;
    if (unseenMoney) mine.payment.decideUnseen(unseenMoney, true);
    await mine.save();
    expect({ seed, ...stored(atOnce) }).toEqual({ seed, ...stored(oneByOne) });
    const [changed, saved = changed] = message.split('“Save mine” saves:');
    expect({ seed, ...loaded, ...totalsIn(changed, BEFORE) }).toEqual({ seed, ...loaded });
    expect({ seed, ...loaded, ...totalsIn(changed, AFTER) }).toEqual({ seed, ...shownTotals(colleague) });
    expect({ seed, ...seen, ...totalsIn(saved, AFTER) }).toEqual({ seed, ...shownTotals(mine) });
  }
});
