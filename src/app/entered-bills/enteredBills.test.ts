/*
 * Fills in a bill on each kind of form, saves it, loads it again, adds a line and saves once more,
 * checking that what was typed stays as it was. `fillHead` enters the head, `type` edits the lines
 * through the real line editor, and `figuresOf` and `billOf` reduce a form to comparable values.
 * The whole table of forms runs once for each set of parameters, with one test service for all.
 * Expected figures are taken from the form before saving, so the tests check that they are kept,
 * not how they are calculated.
 */
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { fieldText } from '@/billing/billRecord';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import {
  type BillFormItem,
  BillFormItemType,
  BillFormSectionType,
  sameValue,
} from '@/billing/items/billFormItem';
import { pageRules } from '@/billing/line-editor/editorRules';
import { LineEditor } from '@/billing/line-editor/LineEditor';
import type { FieldKey } from '@/billing/line-editor/lineFields';
import type { BillLine } from '@/billing/lines/billLine';
import { findGroup } from '@/billing/lines/groups';
import { testLine } from '@/billing/lines/testLines';
import { PayKey } from '@/billing/money/payWays';
import { dropDrafts, openForm } from '@/billing/testForms';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { PurchaseBillFormStore } from '@/pages/purchase-flow/purchase-bill-form/PurchaseBillFormStore';
import { PurchaseOrderBillFormStore } from '@/pages/purchase-flow/purchase-order-form/PurchaseOrderBillFormStore';
import { SaleReturnNotiFormStore } from '@/pages/return-notices/customer/SaleReturnNotiFormStore';
import { FactoryReturnNotiFormStore } from '@/pages/return-notices/provider/FactoryReturnNotiFormStore';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { SaleOrderBillFormStore } from '@/pages/sale-flow/sale-order-form/SaleOrderBillFormStore';
import { SampleClothingLendingFormStore } from '@/pages/sample-lending/form/SampleClothingLendingFormStore';
import { fInventoryFormStore } from '@/pages/stock-count/form/fInventoryFormStore';
import { RequireGoodsFormStore } from '@/pages/transfer-flow/require-goods-form/RequireGoodsFormStore';
import { TransferOutFormStore } from '@/pages/transfer-flow/transfer-out-form/TransferOutFormStore';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { styles } from '../../../local-server/seed/goods';
import { COAT, TestShop } from '../../../local-server/TestShop';
import { TestService } from '../../../local-server/testing';

const [SHIRT, TROUSERS] = ['10001', '10002'];

let service: TestService;
let shop: TestShop;
beforeAll(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
});
afterEach(() => dropDrafts());
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/** What each kind of form lets the user type on a line. */
const ALL: FieldKey[] = ['num', 'groupnum', 'price', 'discount', 'total', 'rem'];
const PRICES: FieldKey[] = ['num', 'groupnum', 'price', 'rem'];
const QUANTITIES: FieldKey[] = ['num', 'groupnum', 'rem'];
/** The same, on a bill without prices. */
const COUNTS = [...QUANTITIES];

type Typed = Partial<Record<FieldKey, string>>;

const BOX = { conversionCoefficient: 12, conversionUnit: '5', show_conversionUnit: 'Box' };

/** Lines, and what is typed on them. No discount and no price gives the subtotals exactly. */
const LINES: [BillLine, Typed][] = [
  [testLine({ sku: `${COAT}_2_3`, num: 3, price: 20 }), { num: '7', price: '13', rem: 'Red thread' }],
  [testLine({ sku: `${COAT}_2_4`, num: 3, price: 20 }), { num: '4', price: '20', discount: '0.85' }],
  [testLine({ sku: `${COAT}_2_5`, num: 3, price: 20 }), { num: '150', price: '10', total: '1000' }],
  [testLine({ sku: `${COAT}_2_6`, num: 3, price: 20 }), { groupnum: '2' }],
  [testLine({ sku: `${SHIRT}_2_3`, num: 3, price: 20, ...BOX }), { num: '2', price: '7', total: '100' }],
];

/**
 * Numbers and numeric texts compare as equal, a missing or zero discount counts as 1, and a
 * missing remark as an empty text. The remark must stay last, because the test replaces the last
 * figure when it types a new one.
 */
const figuresOf = (line: BillLine) => [
  ...[line.num, line.groupnum, line.price, line.total, line.conversionCoefficient].map(numberOf),
  numberOf(line.discount) || 1,
  line.rem ?? '',
];

/** Types into the editor of a line, as `useGoodsEntry` opens it. Returns what it takes. */
function type(form: CoreBillFormStore, line: BillLine, values: Typed, fields: FieldKey[]): Typed {
  // Price and discount are hidden where the form's field list lacks them, so the editor offers
  // what that kind of form allows.
  const options = {
    sku: form.getNewSku(line),
    rounding: form.sysSetting,
    billType: form.billType,
    priceHidden: !fields.includes('price'),
    discountHidden: !fields.includes('discount'),
    discountEditable: form.canEditDiscountOf(line),
    canEditTotal: true,
  };
  const editor = new LineEditor(options, pageRules(options, container.resolve(BizParamsStore)));
  // Values for fields that this editor does not have or does not let the user edit are dropped.
  // The returned rest is what the line is expected to show.
  const typed = Object.fromEntries(
    Object.entries(values).filter(([key]) => editor.field(key as FieldKey)?.editable),
  );
  for (const [key, value] of Object.entries(typed)) editor.handleItemDidChanged(key as FieldKey, value);
  // The position is found by identity, so `line` must be the object the form holds now, not a copy
  // of it.
  const { details } = findGroup(form.spus, line.mat_propdres_styleid)!;
  form.skuDidChnagedAtIndex(editor.result()!, details.indexOf(line), line.mat_propdres_styleid);
  return typed;
}

const TEXTS: unknown[] = [BillFormItemType.input, BillFormItemType.textAreaLabel];

/** Fills in whom the bill is for, its discount and all its texts. Returns the values by item. */
function fillHead(form: CoreBillFormStore, partner: string) {
  // Hidden and disabled items cannot be typed into. Payments are left out here, because the test
  // enters cash itself once the lines are there.
  const items = [...form.fromItemsMap.values()].filter(
    ({ hidden, disabled, groupName }) => !hidden && !disabled && groupName !== BillFormSectionType.payway,
  );
  // A required item with no value, or with 0, gets the partner's id as well. The bill discount is
  // tested before the texts, so it gets a number and not a note. An empty result means that the
  // item is left alone.
  const valueFor = (item: BillFormItem) => {
    if (item === form.partnerItem || (item.isRequired && !numberOf(item.paramValue))) return partner;
    if (item.key === 'maindiscount') return '0.9';
    return TEXTS.includes(item.type) ? `Note ${item.key}` : '';
  };
  // The values are worked out for all items before the first is entered, so an update cannot
  // change which items are filled or with what.
  const values = items.map((item) => [item.key, valueFor(item)] as const).filter(([, value]) => value);
  for (const [key, value] of values) form.updateFormItemPropsForKey(key, sameValue(value));
  return Object.fromEntries(values);
}

/**
 * Reads back just the items named in `head`, as texts, because an id may be held as a number.
 * Charges, cash and the total are added under the names that the expected bill uses.
 */
const billOf = (form: CoreBillFormStore, head: object) => ({
  ...Object.fromEntries(
    Object.keys(head).map((key) => [key, String(form.fromItemsMap.get(key)?.paramValue)]),
  ),
  charges: form.totalSpecialGoodsSum,
  cash: numberOf(fieldText(form.getModel(), PayKey.cash)),
  totalsum: form.totalsum,
});

/**
 * These are functions because `shop` exists only once `beforeAll` has run, later than the table of
 * forms.
 */
const ann = () => shop.ann;
const provider = () => shop.set.table(styles).get(COAT).dwid;
const otherShop = () => '2';

/**
 * The third entry gives whom the bill is for and the fourth the fields that can be typed. The
 * stock count gives an empty text, so no partner is entered.
 */
const FORMS: [string, StoreClass<CoreBillFormStore>, () => string, FieldKey[]][] = [
  ['sales bill', SaleBillFormStore, ann, ALL],
  ['sale order', SaleOrderBillFormStore, ann, ALL],
  ['purchase', PurchaseBillFormStore, provider, ALL],
  ['purchase order', PurchaseOrderBillFormStore, provider, PRICES],
  ['transfer', TransferOutFormStore, otherShop, QUANTITIES],
  ['requisition', RequireGoodsFormStore, otherShop, QUANTITIES],
  ['stock count', fInventoryFormStore, () => '', COUNTS],
  ['sample lending', SampleClothingLendingFormStore, ann, ALL],
  ['return notice of a customer', SaleReturnNotiFormStore, ann, ALL],
  ['return notice to a provider', FactoryReturnNotiFormStore, provider, PRICES],
];

describe.each<[string, Record<string, string>, answers?: string]>([
  ['two decimals', {}],
  ['whole prices', { sc_price_digits: '0' }],
  ['whole discounted prices', { sales_discounted_price_mode: '1' }],
  ['whole subtotals', { sales_smalltotal_need_roundoff: '1' }],
  ['a bill discount', { sales_discount_mode: '1' }],
  ['ids and amounts that arrive as numbers', {}, 'numbers'],
])('with %s', (_, params, answers) => {
  beforeAll(async () => {
    // The form of the answers is chosen before the session starts, so it already holds for what
    // the session loads.
    service.answerIn(answers);
    await startLoadedTestSession(service, {
      mobile: ENGLISH_LOGIN,
      params: { sales_by_group: '1', sales_discount_mode: '3', ...params },
    });
  });

  test.each(FORMS)(
    'a %s keeps what was typed when it gets one more line',
    async (_name, Form, partner, fields) => {
      const form = await openForm(Form);
      const head = fillHead(form, partner());
      // Compares the array itself, not its contents: `COUNTS` is a copy of `QUANTITIES`, so only
      // the stock count loses its prices, while transfers and requisitions keep their 20.
      const priced = (line: BillLine) => (fields === COUNTS ? { ...line, price: 0, realprice: 0 } : line);
      await form.setSkus(LINES.map(([line]) => priced(line)));
      form.prices.applyDiscount();
      await form.initSkuNumberOfGroup();
      // Each line is looked up in the form just before it is edited, since an earlier edit may
      // have put new objects in the list.
      const typed = LINES.map(([, values], index) => type(form, form.skus[index]!, values, fields));
      // Only the typed fields are compared, as texts, so a discount of 0.85 must still read "0.85"
      // and not a rounded or recalculated value.
      const shown = form.skus.map((line, index) =>
        Object.fromEntries(Object.keys(typed[index]!).map((key) => [key, String(line[key as FieldKey])])),
      );
      expect(shown).toEqual(typed);

      // Freight and cash are entered only on forms that have them. The expected bill uses the same
      // two conditions and has 0 elsewhere.
      if (form.chargesKey) form.setSpecialGoods([{ id: 901, name: 'Freight', value: 15 }]);
      if (form.payItems.length) form.enterPayment(PayKey.cash, sameValue('100'));

      // Taken after all typing and before the save, so rounding that happens only on saving or
      // loading would show as a difference.
      const entered = form.skus.map(figuresOf);
      const { totalsum } = form;
      const bill = {
        ...head,
        charges: form.chargesKey ? 15 : 0,
        cash: form.payItems.length ? 100 : 0,
        totalsum,
      };
      const { pk } = await form.save();
      // A second form loads the bill by its `pk`, so the values come from what was saved and not
      // from the first form's memory.
      const saved = await openForm(Form, pk);
      expect([saved.skus.map(figuresOf), billOf(saved, head)]).toEqual([entered, bill]);

      // Only the remark of the third line is typed. Its 150 pieces must still come to the same
      // subtotal, as opening and confirming the editor may not recalculate it.
      type(saved, saved.skus[2]!, { rem: 'Blue thread' }, fields);
      entered[2]!.splice(-1, 1, 'Blue thread');
      // `setSkus` takes the whole list, so the existing lines are passed along with the new one.
      // The trousers are a style of their own and come last.
      await saved.setSkus([...saved.skus, priced(testLine({ sku: `${TROUSERS}_2_3`, num: 2, price: 5 }))]);
      await saved.save();
      const again = await openForm(Form, pk);
      // The new line is cut off before comparing, and its subtotal is the one permitted change to
      // the bill's total. Earlier lines, head, charges and cash must be as before.
      expect([again.skus.slice(0, -1).map(figuresOf), billOf(again, head)]).toEqual([
        entered,
        { ...bill, totalsum: totalsum + numberOf(again.skus.at(-1)?.total) },
      ]);
    },
  );
});
