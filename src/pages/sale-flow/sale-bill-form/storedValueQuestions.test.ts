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
async function start() {
  const { ann, line } = await session.start({ sales_enable_stored_value: '1' });
  const pieces = (num: number, size?: string) => line({ num, price: 10, realprice: 10 }, size);
  async function sell(num: number) {
    const form = await session.open(SaleBillFormStore);
    await form.chooseCustomer(ann);
    await form.setSkus([pieces(num)]);
    form.handleTotalSumToPayway();
    return form;
  }
  await (await sell(-5)).save();
  const form = await sell(10);
  const pay = storedValuePay(form);
  const pressStoredValue = () => pay.onFormItemTitleClick(form.balancePayItem!);
  return {
    form,
    pay,
    pieces,
    pressStoredValue,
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

test('a refund that is typed without its sign after a press on stored value is asked about', async () => {
  const { form, pay, pieces, pressStoredValue } = await start();
  pressStoredValue();
  await form.setSkus([pieces(10), pieces(-15, M)]);
  form.handleTotalSumToPayway();
  pay.completeHandler(PayKey.cash, sameValue('50'));
  expect(await questionsOf(form)).toEqual(['¥50 is to be refunded. Did you refund ¥50, or receive it?']);
  expect([form.totalsum, form.paywayTotal]).toEqual([-50, -50]);
});
