import { alertHelper } from '@client/base/dialogs/alertHelper';
import { M } from '@/billing/goods/testGoods';
import { sameValue } from '@/billing/items/billFormItem';
import { PayKey } from '@/billing/money/payWays';
import { storedValuePay } from '@/billing/sales/storedValue';
import { checkMoneyNow, checkRefund } from '@/billing/save/checkPayment';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import { SaleBillFormStore } from './SaleBillFormStore';

const session = salesSession();
afterEach(() => jest.restoreAllMocks());

/** Opens a sale of ten pieces at ¥10, paid in cash, to a customer with a balance of ¥50. */
async function start({ isSaved = false } = {}) {
  const { ann, line, styleId } = await session.start({ sales_enable_stored_value: '1' });
  const pieces = (num: number, size?: string) => line({ num, price: 10, realprice: 10 }, size);
  async function sell(num: number) {
    const form = await session.open(SaleBillFormStore);
    await form.chooseCustomer(ann);
    await form.setSkus([pieces(num)]);
    form.handleTotalSumToPayway();
    return form;
  }
  await (await sell(-5)).save();
  let form = await sell(10);
  if (isSaved) {
    form = await session.open(SaleBillFormStore, String((await form.save()).pk));
    await form.reloadCustomer();
  }
  const pay = storedValuePay(form);
  const pressStoredValue = () => pay.onFormItemTitleClick(form.balancePayItem!);
  return {
    form,
    pay,
    pieces,
    pressStoredValue,
    setNum: (num: number, on = form) => on.skuDidChnagedAtIndex({ num }, 0, styleId),
  };
}

/** Answers the questions before a save with yes, and returns them. */
async function questionsOf(form: SaleBillFormStore): Promise<string[]> {
  const questions: string[] = [];
  jest.spyOn(alertHelper, 'alertConfirm').mockImplementation((question, yes) => {
    questions.push(String(question));
    yes?.();
  });
  expect((await checkMoneyNow(form, false)) && (await checkRefund(form))).toBe(true);
  return questions;
}

test('goods that are added to a saved bill after a press on stored value, and that it does not cover, are asked about', async () => {
  const { form, setNum, pressStoredValue } = await start({ isSaved: true });
  setNum(13);
  pressStoredValue();
  const draft = JSON.parse(JSON.stringify(form.buildDraft()));
  setNum(23);
  expect(await questionsOf(form)).toEqual(['To collect now: ¥80 by cash']);

  const restored = await session.open(SaleBillFormStore);
  restored.restoreDraft(draft);
  await restored.reloadCustomer();
  setNum(23, restored);
  expect(await questionsOf(restored)).toEqual(['To collect now: ¥80 by cash']);
});

test('a refund that is typed without its sign after a press on stored value is asked about', async () => {
  const { form, pay, pieces, pressStoredValue } = await start();
  pressStoredValue();
  await form.setSkus([pieces(10), pieces(-15, M)]);
  form.handleTotalSumToPayway();
  pay.completeHandler(PayKey.cash, sameValue('50'));
  expect(await questionsOf(form)).toEqual(['¥50 is to be refunded. Did you refund ¥50, or receive it?']);
  expect([form.totalsum, form.paywayTotal]).toEqual([-50, -50]);
});
