/*
 * Describes the forms that take in, pay out or move money and hands them to the shared suite that
 * saves each of them under faults. Helpers type amounts and choose from lists the way a user
 * would. Two entries first post a sale straight into the book, because a refund and a receipt of
 * cash on delivery need a bill to refer to. The expected values are amounts as text, and their
 * sign tells money that comes in from money that goes out.
 */
import { billPaymentOps } from '@client/contract/billPayments';
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { accountTransferOps, dueAdjustOps, receivableAdjustOps, topUpOps } from '@client/contract/moneyBills';
import { saleBillOps } from '@client/contract/saleBills';
import { DropDownBase, type DropDownProps } from '@client/ui/drop-down/dropDownBase';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { choose } from '@/app/testing/choose';
import { pressText } from '@/app/testing/pressText';
import { type SavingForm, testSaves } from '@/app/testing/saveUnderFaults';
import { BillType } from '@/billing/BillType';
import { IncomeExpenseType } from '@/pages/mine/income-expense/IncomeExpenseType';
import type { Bill } from '../../../local-server/book/Bill';
import { accountTransferKind } from '../../../local-server/book/kinds/accountTransfer';
import { agencyReceiptKind } from '../../../local-server/book/kinds/agencyReceipt';
import { collectionKind } from '../../../local-server/book/kinds/collection';
import { customerAdjustmentKind } from '../../../local-server/book/kinds/customerAdjustment';
import { incomeExpenseKind } from '../../../local-server/book/kinds/incomeExpense';
import { providerAdjustmentKind } from '../../../local-server/book/kinds/providerAdjustment';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { topUpKind } from '../../../local-server/book/kinds/topUp';
import { pricedLine } from '../../../local-server/book/lines';
import { styles } from '../../../local-server/seed/goods';
import { COAT } from '../../../local-server/TestShop';

/**
 * The test id belongs to an element around the input, so the TextInput is looked up inside it. If
 * several elements have the id, the last one is used.
 */
const type = async (testID: string, text: string) =>
  fireEvent.changeText(
    within((await screen.findAllByTestId(testID)).at(-1)!).UNSAFE_getByType(TextInput),
    text,
  );

/** Chooses an entry of a drop-down list. The test renderer cannot measure where the list would open. */
async function select(testID: string | RegExp, index: number) {
  await screen.findByTestId(testID);
  // Looks the list up anew on each call, since its props change when the options arrive. A text is
  // matched as a pattern too, and the first list that fits is taken.
  const list = () =>
    screen.UNSAFE_getAllByType(DropDownBase).find(({ props }) => props.testID?.match(testID))!
      .props as DropDownProps;
  // Options may be loaded when the list is about to open, so that event is repeated until the
  // wanted index exists. Index 1, for example, needs at least two options. While options is
  // undefined the expectation fails and waitFor tries again.
  await waitFor(() => {
    act(() => void list().onDropdownWillShow?.());
    expect(list().options?.length).toBeGreaterThan(index);
  });
  act(() => list().onSelect?.(index));
}

/**
 * Enters 50 in cash. A collection stores it as '50', while the refund below expects '-50' for the
 * same input.
 */
const pay = async () => fireEvent.changeText(await screen.findByTestId('amount_finpay_cash'), '50');

/**
 * One piece at 100, which the payments of the two posted sales are measured against.
 */
const oneCoat = [
  pricedLine({ styleId: COAT, colorId: '1', sizeId: '1' }, { num: '1', price: '100', cost: '50' }),
];

/**
 * Set by the params of the receipt and read by its fill, so the params have to be worked out
 * first.
 */
let collected: Bill;

const forms: Record<string, SavingForm> = {
  collection: {
    route: 'CollectPayment',
    params: ({ ann }) => ({ customer: { id: ann, name: 'Ann', balance: '-50' }, isFromBill: false }),
    fill: pay,
    buttons: [/^Received:/],
    save: saleBillOps.save,
    kind: collectionKind,
    saved: { payments: [expect.objectContaining({ amount: '50' })] },
  },
  refund: {
    route: 'NewBillDetail',
    params(shop) {
      // Ann pays 150 for a coat at 100, so 50 is left to be refunded, which is what pay enters.
      const payments = [{ way: 'finpay_cash' as const, accountId: '1', amount: '150' }];
      const head = { shopId: '1', partnerId: shop.ann, lines: oneCoat, payments };
      // The sale is posted first because the detail screen is opened with the id that the book
      // gives it.
      return { id: shop.book.post(saleKind, head, { operatorId: '101' }).id, billType: BillType.Sale };
    },
    async fill() {
      // The payment field appears after settling has been pressed on the bill. The last match is
      // taken in case the button is there more than once.
      fireEvent.press((await screen.findAllByTestId('bill_detail_settle_btn')).at(-1)!);
      await pay();
    },
    buttons: [/^Refunded:/],
    save: saleBillOps.save,
    kind: collectionKind,
    saved: { payments: [expect.objectContaining({ amount: '-50' })] },
  },
  'receipt of cash on delivery': {
    route: 'SaleBillAgencyVertify',
    params(shop) {
      // The whole price of 100 is left to the carrier to collect, and this is the total that the
      // receipt then has.
      const payments = [{ way: 'finpay_agency' as const, accountId: '', amount: '100' }];
      const head = {
        shopId: '1',
        partnerId: shop.ann,
        lines: oneCoat,
        payments,
        extra: { logis_dwid: '703' },
      };
      collected = shop.book.post(saleKind, head, { operatorId: '101' });
      return {};
    },
    async fill() {
      await choose(/^Logistics company\*?$/, 'Swift Parcel');
      await pressText('Offset now');
      // The bill is picked by the number it got when it was posted, which is not known before the
      // test runs.
      await pressText(`#${collected.billno}`);
      await pressText('Confirm');
      // Waits for the form to show the one chosen bill, since saving earlier would find nothing to
      // offset.
      await screen.findByText(/^1 · /);
    },
    buttons: ['Save'],
    save: billPaymentOps.saveAgencyReceipt,
    kind: agencyReceiptKind,
    saved: { total: '100' },
  },
  'adjustment of what a customer owes': {
    route: 'ReceivableAdjustBillEdit',
    params: ({ ann }) => ({ customerItem: { id: ann, title: 'Ann' } }),
    fill: () => type('form_money', '50'),
    buttons: ['Save'],
    save: receivableAdjustOps.save,
    kind: customerAdjustmentKind,
    saved: { total: '50' },
  },
  'adjustment of what a provider is owed': {
    route: 'DueAdjustEdit',
    // The id is that of a real partner, taken from the coat's style. The title is just the text
    // handed to the form.
    params: ({ set }) => ({ providerItem: { id: set.table(styles).get(COAT).dwid, title: 'Mill' } }),
    fill: () => type('form_money', '50'),
    buttons: ['Save'],
    save: dueAdjustOps.save,
    kind: providerAdjustmentKind,
    saved: { total: '50' },
  },
  'top-up': {
    route: 'RechargeBillEdit',
    async fill() {
      await choose(/^Customer\*?$/, 'Ann');
      await type('form_paysum', '50');
      await pressText('Cash');
    },
    buttons: ['Save'],
    save: topUpOps.save,
    kind: topUpKind,
    saved: { total: '50' },
  },
  'transfer between accounts': {
    route: 'TransferBillEdit',
    async fill() {
      // Different positions are chosen for the two accounts. The 50 typed once must then appear
      // twice in the payments, first as '-50' and then as '50'.
      await select('drop_down_outaccountid', 0);
      await select('drop_down_inaccountid', 1);
      await type('form_money', '50');
    },
    buttons: ['Save'],
    save: accountTransferOps.save,
    kind: accountTransferKind,
    saved: {
      payments: [expect.objectContaining({ amount: '-50' }), expect.objectContaining({ amount: '50' })],
    },
  },
  expense: {
    route: 'IncomeExpenseForm',
    params: () => ({ type: IncomeExpenseType.expense }),
    async fill() {
      // Only the beginning of the account field's id is given, as a pattern. The category is
      // chosen in the first item, and the single amount of 50 makes up the total.
      await select(/^account_/, 0);
      await select('category_0', 0);
      await type('item_money', '50');
    },
    buttons: ['Save'],
    save: incomeExpenseOps.save,
    kind: incomeExpenseKind,
    saved: { total: '50' },
  },
};

testSaves(forms);
