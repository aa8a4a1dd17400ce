/*
 * Checks that forms which turn an order or a held bill into a final one start with nothing paid,
 * whatever payment sums the service reports. Each case posts a bill of 2000, changes the loaded
 * answer to carry one of the SUMS, and opens the form. It then reads the sums on the form before
 * and after a payment by card, takes the payment back and looks at what is saved.
 */
import { clearGlobalData } from '@client/base/container/storeContainer';
import type { BillBody } from '@client/contract/bills';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { PayKey } from '@/billing/money/payWays';
import { dropDrafts, openForm } from '@/billing/testForms';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { PurchaseBillFormStore } from '@/pages/purchase-flow/purchase-bill-form/PurchaseBillFormStore';
import { PurchaseBillByOrderFormStore } from '@/pages/purchase-flow/purchase-by-order-form/PurchaseBillByOrderFormStore';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { SaleBillByOrderFormStore } from '@/pages/sale-flow/sale-by-order-form/SaleBillByOrderFormStore';
import { answers } from '../../../local-server/answers';
import type { BillKind } from '../../../local-server/book/Bill';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { purchaseOrderKind } from '../../../local-server/book/kinds/purchaseOrder';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { saleOrderKind } from '../../../local-server/book/kinds/saleOrder';
import { pricedLine } from '../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../local-server/TestShop';
import { TestService } from '../../../local-server/testing';

let service: TestService;
let shop: TestShop;
beforeAll(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
});
// Drafts are dropped as well as the service reset, so that a form doesn't start from what an
// earlier case left.
afterEach(() => {
  dropDrafts();
  service.reset();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * The last item says whether the bill is held. It is used twice, for the posted bill and for the
 * form's isFromPending. The constructor takes never[], which lets classes with different
 * parameters fit the type.
 */
const FORMS: [string, new (...args: never[]) => CoreBillFormStore, BillKind, boolean][] = [
  ['sale of an order', SaleBillByOrderFormStore, saleOrderKind, false],
  ['purchase of an order', PurchaseBillByOrderFormStore, purchaseOrderKind, false],
  ['held sale', SaleBillFormStore, saleKind, true],
  ['held purchase', PurchaseBillFormStore, purchaseKind, true],
];
/** What a service may say of the payment of a bill that is not saved for good. */
const SUMS = [
  { finpay_balance: '0', finpay_paysum: '0' },
  { finpay_balance: '-50', finpay_paysum: '300' },
];

// Four forms with two sets of sums give eight cases. The %# in the title is the index of the case,
// which tells the sums apart.
test.each(FORMS.flatMap((form) => SUMS.map((sums) => [...form, sums] as const)))(
  '%s: no other bill has paid any of it (%#)',
  async (_, Form, kind, isPending, sums) => {
    // 10 pieces at 200 make the 2000 that the expectations use, for purchases too; the cost of 100
    // doesn't enter into them.
    const line = pricedLine(
      { styleId: COAT, colorId: '1', sizeId: '1' },
      { num: '10', price: '200', cost: '100' },
    );
    const { id } = shop.book.post(
      kind,
      { shopId: '1', partnerId: shop.ann, lines: [line], isPending },
      { operatorId: '101' },
    );
    // Only answers with details at their top get the sums. For the others the condition is false,
    // and spreading false adds nothing.
    for (const { operation } of answers)
      service.change(operation, (answer) => ({ ...answer, ...('details' in answer && sums) }), Infinity);
    const form = await openForm(Form, id);
    form.isFromPending = isPending;
    // The balance is what was paid less what is due: 0 - 2000. The 300 and -50 of the second set
    // must not show up here.
    expect([form.amountDue, form.finpayBalance]).toEqual([2000, -2000]);
    // Choosing a way to pay fills in the whole open sum, so the balance goes from -2000 to 0.
    form.onClickPayWayFormItem(form.fromItemsMap.get(PayKey.card)!);
    expect([form.paywayTotal, form.finpayBalance]).toEqual([2000, 0]);
    // The payment is taken back before saving, so the saved bill has to state 0 paid and the full
    // 2000 open.
    form.clearPayWaysMoney();
    await form.save();
    const bodies = service.calls.map(({ params }) => params['jsonparam'] as BillBody | undefined);
    expect(bodies.find((body) => body?.details)).toMatchObject({ finpay_paysum: 0, finpay_balance: -2000 });
  },
);
