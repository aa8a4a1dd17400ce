/*
 * Checks that a form sends back what its document held when the user changes little more than the
 * remark. A document is posted straight to the book of a local service, and withOwnFields then
 * overwrites the lines in the service's answers with LINE, so the form loads values that the test
 * knows. saveAgain loads, edits and saves the form, and finds the sent bill among the recorded
 * calls. The rows of FORMS drive the first test; the second picks some of them by name to look at
 * the bill discount. The cases share one service, which is reset after each.
 */
import { clearGlobalData, container, type StoreClass } from '@client/base/container/storeContainer';
import type { BillBody } from '@client/contract/bills';
import { fieldText } from '@/billing/billRecord';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import type { LineCounter } from '@/billing/counting/LineCounter';
import { sameValue } from '@/billing/items/billFormItem';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { BizDistrictPurchaseBillFormStore } from '@/pages/business-district/purchase-form/BizDistrictPurchaseBillFormStore';
import { PurchaseBillFormStore } from '@/pages/purchase-flow/purchase-bill-form/PurchaseBillFormStore';
import { PurchaseBillByOrderFormStore } from '@/pages/purchase-flow/purchase-by-order-form/PurchaseBillByOrderFormStore';
import { PurchaseOrderBySaleOrderFormStore } from '@/pages/purchase-flow/purchase-from-sales/PurchaseOrderBySaleOrderFormStore';
import { PurchaseOrderBillFormStore } from '@/pages/purchase-flow/purchase-order-form/PurchaseOrderBillFormStore';
import { WaitPurchaseFormStore } from '@/pages/purchase-flow/wait-purchase/WaitPurchaseFormStore';
import { SaleReturnNotiFormStore } from '@/pages/return-notices/customer/SaleReturnNotiFormStore';
import { FactoryReturnNotiFormStore } from '@/pages/return-notices/provider/FactoryReturnNotiFormStore';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';
import { SaleBillByOrderFormStore } from '@/pages/sale-flow/sale-by-order-form/SaleBillByOrderFormStore';
import { SaleDeliverBillFormStore } from '@/pages/sale-flow/sale-deliver-form/SaleDeliverBillFormStore';
import { SaleOrderBillFormStore } from '@/pages/sale-flow/sale-order-form/SaleOrderBillFormStore';
import { SampleClothingLendingFormStore } from '@/pages/sample-lending/form/SampleClothingLendingFormStore';
import { fInventoryFormStore } from '@/pages/stock-count/form/fInventoryFormStore';
import { TransferOutByRequireFormStore } from '@/pages/transfer-flow/answer-requisition/TransferOutByRequireFormStore';
import { CheckGoodsFormStore } from '@/pages/transfer-flow/check-goods/CheckGoodsFormStore';
import type { CheckGoodsParams } from '@/pages/transfer-flow/check-goods/CheckGoodsParams';
import { RequireGoodsFormStore } from '@/pages/transfer-flow/require-goods-form/RequireGoodsFormStore';
import { TransferInFormStore } from '@/pages/transfer-flow/transfer-in-form/TransferInFormStore';
import { TransferOutFormStore } from '@/pages/transfer-flow/transfer-out-form/TransferOutFormStore';
import { ReceiveReturnFormStore } from '@/pages/wms/picking-bills/ReceiveReturnFormStore';
import { ReceiveReturnGoodsFormStore } from '@/pages/wms/received-returns/ReceiveReturnGoodsFormStore';
import { answers } from '../../../local-server/answers';
import type { BillInput, BillKind } from '../../../local-server/book/Bill';
import { customerReturnNoticeKind } from '../../../local-server/book/kinds/customerReturnNotice';
import { customerReturnOrderKind } from '../../../local-server/book/kinds/customerReturnOrder';
import { deliveryAheadKind } from '../../../local-server/book/kinds/deliveryAhead';
import { providerReturnNoticeKind } from '../../../local-server/book/kinds/providerReturnNotice';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { purchaseOrderKind } from '../../../local-server/book/kinds/purchaseOrder';
import { requisitionKind } from '../../../local-server/book/kinds/requisition';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { saleDeliveryKind } from '../../../local-server/book/kinds/saleDelivery';
import { saleOrderKind } from '../../../local-server/book/kinds/saleOrder';
import { sampleLendingKind } from '../../../local-server/book/kinds/sampleLending';
import { stockTakeKind } from '../../../local-server/book/kinds/stockTake';
import { transferOutKind } from '../../../local-server/book/kinds/transferOut';
import { pricedLine } from '../../../local-server/book/lines';
import { followingLine } from '../../../local-server/book/progress';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { styles } from '../../../local-server/seed/goods';
import { COAT, TestShop } from '../../../local-server/TestShop';
import { TestService } from '../../../local-server/testing';

let service: TestService;
let shop: TestShop;
// The service starts and the user logs in once for all cases. The shop wraps the running service,
// so it has to come second.
beforeAll(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  // Goods have discounts of their own, so no form shows that of the bill.
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN, params: { sales_discount_mode: '3' } });
});
// saveAgain searches the recorded calls from the start, so the calls and changed answers of one
// case must not reach the next.
afterEach(() => service.reset());
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/** What the loaded line has. No form knows the last field. */
const LINE = {
  num: '24',
  unitId: '5',
  unitName: 'Box',
  conversionNum: '12',
  uniCodes: Array.from({ length: 24 }, (_, at) => `U${at}`).join(),
  wmsLocatId: '13',
  wmsLocatName: 'A-01',
  ribbon: 'red',
};
/**
 * Kept as tuples of literals, so that the compiler checks the names against the keys of LINE where
 * they are used as omits.
 */
const LOCATION = ['wmsLocatId', 'wmsLocatName'] as const;
/**
 * With the values of LINE, 24 pieces at 12 to the box make two boxes, and the codes run from U0 to
 * U23, one for each piece.
 */
const UNIT = ['unitId', 'unitName', 'conversionNum'] as const;

interface Options {
  /**
   * Runs after the form has its id and before it loads, for forms that need more than the id.
   */
  prepare?(form: CoreBillFormStore, id: string): void;
  /** The form counts the goods, and the user types the count. */
  isCounted?: true;
  /** What the service doesn't take from the form. */
  omits?: readonly (keyof typeof LINE)[];
}

const BY = { operatorId: '101' };

/**
 * Posts a document with a single line. The fields of head are spread last, so they win over the
 * defaults: transferFrom('2', '1') replaces shop 1 by shop 2.
 */
const post = (kind: BillKind, head: Partial<BillInput> = {}) => {
  const sku = { styleId: COAT, colorId: '1', sizeId: '1' };
  // The posted count is the loaded one, 24, so the book and the changed answer agree on the
  // quantity.
  const lines = [pricedLine(sku, { num: LINE.num, price: '100', cost: '50' })];
  return shop.book.post(kind, { shopId: '1', lines, ...head }, BY);
};
/**
 * The partner of a purchase is the provider of the coat, the style that post puts on the line.
 */
const provider = () => shop.set.table(styles).get(COAT).dwid;

// The documents. Each function adds one, and returns the id with which its form is opened.
const ofCustomer = (kind: BillKind) => () => post(kind, { partnerId: shop.ann }).id;
/**
 * The helpers of this group return functions instead of ids because FORMS is built while the
 * module loads, when beforeAll has not yet set shop.
 */
const ofProvider = (kind: BillKind) => () => post(kind, { partnerId: provider() }).id;
/**
 * The sending shop is also the stock shop. A transfer that arrives at shop 1 is ('2', '1'), and
 * one that leaves it is ('1', '2').
 */
const transferFrom = (shopId: string, invidref: string) => () =>
  post(transferOutKind, { shopId, stockShopId: shopId, extra: { invidref } }).id;
const requisitionOf = (shopId: string, targetinvid: string) => () =>
  post(requisitionKind, { shopId, extra: { targetinvid } }).id;
/**
 * Takes two postings: first a sale with deliversLater, then the delivery, whose line follows the
 * first line of that sale for the full 24 pieces. The id is that of the delivery, not of the sale.
 */
function delivery() {
  const head = { shopId: '1', partnerId: shop.ann };
  const sale = post(saleKind, { ...head, deliversLater: true });
  const lines = [followingLine(sale, sale.lines[0]!, LINE.num)];
  return shop.book.post(saleDeliveryKind, { ...head, sourceId: sale.id, lines }, BY).id;
}

/**
 * One form class serves three rows, and the type tells them apart, so it is set before the form
 * loads. The cast holds because these options are used with CheckGoodsFormStore alone.
 */
const checkOf = (type: CheckGoodsParams['type']): Options => ({
  prepare: (form) => (form as CheckGoodsFormStore).setType(type),
  isCounted: true,
});

/**
 * Each row has a name, a form, the function that adds its document, and options. An omitted field
 * is expected to be empty, so omits must list exactly what the form leaves out: a field too many
 * fails like one too few.
 */
const FORMS: [string, StoreClass<CoreBillFormStore>, () => string, Options?][] = [
  ['sales bill', SaleBillFormStore, ofCustomer(saleKind)],
  ['sale order', SaleOrderBillFormStore, ofCustomer(saleOrderKind)],
  ['sale of an order', SaleBillByOrderFormStore, ofCustomer(saleOrderKind)],
  [
    'delivery',
    SaleDeliverBillFormStore,
    delivery,
    {
      // This form gets the id twice, by setID and as the pk of its route parameters.
      prepare: (form, pk) => (form as SaleDeliverBillFormStore).setRouteParam({ pk }),
      omits: [...UNIT, 'uniCodes', ...LOCATION, 'ribbon'],
    },
  ],
  ['sample lending', SampleClothingLendingFormStore, ofCustomer(sampleLendingKind)],
  ['return notice to a provider', FactoryReturnNotiFormStore, ofProvider(providerReturnNoticeKind)],
  ['return notice of a customer', SaleReturnNotiFormStore, ofCustomer(customerReturnNoticeKind)],
  ['purchase', PurchaseBillFormStore, ofProvider(purchaseKind)],
  ['purchase from a partner', BizDistrictPurchaseBillFormStore, ofProvider(purchaseKind)],
  ['purchase order', PurchaseOrderBillFormStore, ofProvider(purchaseOrderKind)],
  // The user chooses the locations of goods that arrive.
  ['purchase of an order', PurchaseBillByOrderFormStore, ofProvider(purchaseOrderKind), { omits: LOCATION }],
  ['receipt of a transfer', TransferInFormStore, transferFrom('2', '1'), { omits: LOCATION }],
  [
    'purchase order for sale orders',
    PurchaseOrderBySaleOrderFormStore,
    ofCustomer(saleOrderKind),
    {
      // The partners are looked up when the case runs, as shop is unset before. The void drops the
      // object that Object.assign returns, since prepare returns nothing.
      prepare: (form) => void Object.assign(form, { params: { offerid: provider(), clientid: shop.ann } }),
    },
  ],
  ['purchase of announced goods', WaitPurchaseFormStore, ofProvider(deliveryAheadKind), { isCounted: true }],
  ['stock count', fInventoryFormStore, () => post(stockTakeKind).id, { omits: [...LOCATION, 'ribbon'] }],
  ['transfer', TransferOutFormStore, transferFrom('1', '2')],
  ['requisition', RequireGoodsFormStore, requisitionOf('1', '2'), { omits: ['uniCodes'] }],
  ['transfer for a requisition', TransferOutByRequireFormStore, requisitionOf('2', '1'), { isCounted: true }],
  ['check of a transfer that arrives', CheckGoodsFormStore, transferFrom('2', '1'), checkOf('transferIn')],
  ['check of a transfer that leaves', CheckGoodsFormStore, transferFrom('1', '2'), checkOf('transferOut')],
  ['check of a sales bill', CheckGoodsFormStore, ofCustomer(saleKind), checkOf('delivery')],
  [
    'return order of a customer',
    ReceiveReturnFormStore,
    ofCustomer(customerReturnOrderKind),
    { omits: [...UNIT, ...LOCATION, 'ribbon'] },
  ],
  [
    'receipt of a return order',
    ReceiveReturnGoodsFormStore,
    ofCustomer(customerReturnOrderKind),
    { isCounted: true },
  ],
];

/**
 * The details of an answer lie either at its top or one level down, under data.
 */
interface LoadedFields {
  data?: LoadedFields;
  details?: object[];
}

/**
 * Puts LINE over each line, and a discount beside the details. For { data: { details: [a] } } the
 * outer call finds no details and calls itself with data, which gives { data: { maindiscount:
 * '0.9', details: [{ ...a, ...LINE }] } }. Data without details is passed on as it is, so answers
 * that hold no bill get nothing added.
 */
const withOwnFields = ({ data, details, ...record }: LoadedFields): Record<string, unknown> => ({
  ...record,
  ...(data && { data: data.details ? withOwnFields(data) : data }),
  ...(details && { maindiscount: '0.9', details: details.map((line) => ({ ...line, ...LINE })) }),
});

/** Opens the document, changes its remark and saves it. Returns what is sent. */
async function saveAgain(
  Form: StoreClass<CoreBillFormStore>,
  source: () => string,
  { prepare, isCounted }: Options = {},
): Promise<BillBody> {
  const id = source();
  // The forms load through different operations, so the change is set on each one in answers
  // instead of being chosen per form. It has to be in place before loadForm.
  for (const { operation } of answers) service.change(operation, withOwnFields, Infinity);
  // The type adds an optional counter, so forms with and without one can take the same path.
  const form: CoreBillFormStore & { counter?: LineCounter } = container.resolve(Form);
  // The order matters: loadForm needs the id, and whatever prepare sets must be there before it
  // starts.
  form.setID(id);
  prepare?.(form, id);
  await form.loadForm();
  // Both keys are set, so that one loop serves the different forms.
  for (const key of ['remark', 'rem']) form.updateFormItemPropsForKey(key, sameValue('Call'));
  // The count goes to sku rows alone. It is the full 24, because the line that a counting form
  // sends is also compared with the num of LINE.
  for (const row of form.lineRows)
    if (isCounted && row.itemType === 'sku') form.counter?.handleCheckCountChanged(row, Number(LINE.num));
  await form.save();
  // The name of the parameter is spelled in two ways. A call with neither gives undefined, which
  // the optional chaining in the search below passes over.
  const bodies = service.calls.map(({ params }) => (params['jsonparam'] ?? params['jsonParam']) as BillBody);
  return bodies.find((body) => body?.details)!;
}

// The rest parameter gives this function a length of 0. With four named parameters, Jest would
// take the missing options of a shorter row for a done callback and pass one in.
test.each(FORMS)('%s: the lines keep what they were loaded with', async (...[, Form, source, options]) => {
  const [line] = (await saveAgain(Form, source, options)).details;
  // The fields are compared as text, and one that the form leaves out has to read as an empty
  // string.
  const sent = Object.keys(LINE).map((field) => [field, fieldText(line, field)]);
  const omitted = (options?.omits ?? []).map((field) => [field, '']);
  // The omitted fields replace those of LINE: for the requisition, the expected line is LINE with
  // an empty uniCodes. The ribbon shows that a form passes on even a field it doesn't know.
  expect(Object.fromEntries(sent)).toEqual({ ...LINE, ...Object.fromEntries(omitted) });
});

// The 0.9 is what withOwnFields puts beside the details. A form that edits the loaded bill has to
// send it back although the user can't see it.
test.each([
  ['sales bill', '0.9'],
  ['sale order', '0.9'],
  ['purchase', '0.9'],
  ['purchase from a partner', '0.9'],
  // It is a new bill.
  ['sale of an order', undefined],
])('a hidden bill discount, when a %s is saved: %p', async (name, expected) => {
  // The name is the key into FORMS, so a row renamed there must be renamed here too.
  const [, Form, source] = FORMS.find(([each]) => each === name)!;
  // No options are passed, which is enough as long as the named rows have none.
  expect((await saveAgain(Form, source)).maindiscount).toBe(expected);
});
