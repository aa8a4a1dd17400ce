/*
 * Counts the goods of a posted bill in several ways on several forms, and checks the quantity,
 * unit and piece codes that each form sends when it is saved. `open` posts the bill and loads it,
 * an entry of `COUNTS` does the counting, and `save` reads the request back from the test service
 * as one short text such as "2 Box: ". The expected texts are matched to `COUNTS` by position, so
 * both lists must keep the same order. The service and the shop are shared by all cases.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import type { BillLineBody } from '@client/contract/bills';
import { checkGoodsOps } from '@client/contract/checkGoods';
import { returnOrderOps } from '@client/contract/customerReturnOrders';
import { deliveryAheadOps } from '@client/contract/deliveriesAhead';
import type { AnswerOf } from '@client/contract/operation';
import { requisitionTransferOps } from '@client/contract/requisitions';
import { customerReturnNoticeOps } from '@client/contract/returnNotices';
import { transferCountOps, transferInOps } from '@client/contract/transfers';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import type { LineCounter } from '@/billing/counting/LineCounter';
import { dropDrafts } from '@/billing/testForms';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { WaitPurchaseFormStore } from '@/pages/purchase-flow/wait-purchase/WaitPurchaseFormStore';
import { SaleReturnNotiFormStore } from '@/pages/return-notices/customer/SaleReturnNotiFormStore';
import { TransferOutByRequireFormStore } from '@/pages/transfer-flow/answer-requisition/TransferOutByRequireFormStore';
import { CheckGoodsFormStore } from '@/pages/transfer-flow/check-goods/CheckGoodsFormStore';
import type { CheckGoodsParams } from '@/pages/transfer-flow/check-goods/CheckGoodsParams';
import { ReceiveReturnGoodsFormStore } from '@/pages/wms/received-returns/ReceiveReturnGoodsFormStore';
import type { BillInput, BillKind } from '../../../local-server/book/Bill';
import { customerReturnNoticeKind } from '../../../local-server/book/kinds/customerReturnNotice';
import { customerReturnOrderKind } from '../../../local-server/book/kinds/customerReturnOrder';
import { deliveryAheadKind } from '../../../local-server/book/kinds/deliveryAhead';
import { requisitionKind } from '../../../local-server/book/kinds/requisition';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { transferOutKind } from '../../../local-server/book/kinds/transferOut';
import { pricedLine } from '../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { styles } from '../../../local-server/seed/goods';
import { WAREHOUSE } from '../../../local-server/seed/params';
import { COAT, TestShop } from '../../../local-server/TestShop';
import { TestService } from '../../../local-server/testing';

/** 4 coats in two boxes of 2. Each has its code. */
const COATS = { unitId: '5', unitName: 'Box', conversionNum: '2', uniCodes: 'a,b,c,d' };

type CountingForm = CoreBillFormStore & { counter: LineCounter };

let service: TestService;
let shop: TestShop;
beforeAll(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
});
afterEach(() => service.reset());
afterAll(() => service.stop());

/**
 * Posts a bill with one line of 4 coats and loads it into the form. `head` is spread last, so it
 * can replace the default shop '1', as the received transfer does with '2'.
 */
async function open<Form extends CountingForm>(form: Form, kind: BillKind, head: Partial<BillInput>) {
  // The book takes the codes as a list on the line itself, while the unit's id, name and
  // conversion go into `extra`.
  const { uniCodes, ...extra } = COATS;
  const sku = { styleId: COAT, colorId: '1', sizeId: '1' };
  const line = {
    ...pricedLine(sku, { num: '4', price: '100', cost: '50' }),
    uniCodes: uniCodes.split(','),
    extra,
  };
  const { id } = shop.book.post(kind, { shopId: '1', lines: [line], ...head }, { operatorId: '101' });
  form.setID(id);
  await form.loadForm();
  return form;
}

const create = <Form>(Store: new (...args: never[]) => Form) => container.resolve(Store as StoreClass<Form>);

/**
 * The type is set before `open`, so the form already has it when it loads.
 */
function openCheck(type: CheckGoodsParams['type'], kind: BillKind, head: Partial<BillInput>) {
  const form = create(CheckGoodsFormStore);
  form.setType(type);
  return open(form, kind, head);
}

/**
 * The count is in pieces, not boxes: 2 makes one whole box and is sent with the unit, while 3 is
 * no whole number of boxes and is sent without it.
 */
const type = (count: number) => (form: CountingForm) => {
  const [line] = form.lineRows.filter((row) => row.itemType === 'sku');
  form.counter.handleCheckCountChanged(line!, count);
};

const scan = (uniCode: string) => (form: CountingForm) =>
  form.counter.handleAddGoods({ styleid: COAT, colorid: '1', sizeid: '1', uniCode });

const COUNTS: Record<string, (form: CountingForm) => unknown> = {
  'one box typed': type(2),
  'three typed': type(3),
  'one scanned': scan('c'),
  'another piece scanned, and the rest matched': async (form) => {
    // 'x' is not among the bill's codes. It takes one of the 4 places, and matching the rest fills
    // the other three with a, b and c, so d is left out.
    await scan('x')(form);
    form.counter.matchAll();
  },
};

/** The quantity, the unit and the codes that are sent for each of `COUNTS`. */
const RECEIVED = ['2 Box: ', '3 : ', '1 : c', '4 Box: x,a,b,c'];
/** The whole line is sent, with the count beside its quantity. */
const RECEIVED_WHOLE = RECEIVED.map((text) => text.replace(/^.*:/, '4 Box:'));
/**
 * On a bill that is only checked, the count changes nothing in what is compared here: quantity,
 * unit and codes stay those of the bill.
 */
const ONLY_CHECKED = RECEIVED.map(() => '4 Box: a,b,c,d');

/**
 * Each `open` is a function because `shop` and `service` are set in `beforeAll`, after this table
 * has been built.
 */
const FORMS = {
  'a transfer that is received': {
    // The received transfer keeps its full quantity and differs by count only in the codes: one
    // scanned piece gives "4 Box: c" here, where other forms send "1 : c".
    open: () =>
      openCheck('transferIn', transferOutKind, {
        shopId: '2',
        stockShopId: '2',
        extra: { invidref: '1' },
      }),
    operation: transferInOps.save,
    expected: RECEIVED_WHOLE,
  },
  'a transfer that is only checked': {
    open: () => openCheck('transferOut', transferOutKind, { extra: { invidref: '2' } }),
    operation: transferCountOps.save,
    expected: ONLY_CHECKED,
  },
  'a delivery that is only checked': {
    open: () => openCheck('delivery', saleKind, { partnerId: shop.ann }),
    operation: checkGoodsOps.saveOrderMode,
    expected: ONLY_CHECKED,
  },
  'goods that were delivered ahead': {
    open: () =>
      open(create(WaitPurchaseFormStore), deliveryAheadKind, {
        partnerId: shop.set.table(styles).get(COAT).dwid,
      }),
    operation: deliveryAheadOps.save,
    expected: RECEIVED,
  },
  'a requisition': {
    // The answer to the load request is changed before the form is opened, so that its lines
    // arrive with the unit and the codes. Here the codes stay one text, "a,b,c,d", as `COATS` is
    // merged in unsplit.
    open() {
      service.change<AnswerOf<typeof requisitionTransferOps.load>>(
        requisitionTransferOps.load,
        ({ details }) => ({
          details: details.map((line) => ({ ...line, ...COATS })),
        }),
      );
      return open(create(TransferOutByRequireFormStore), requisitionKind, {
        shopId: '2',
        extra: { targetinvid: '1' },
      });
    },
    operation: requisitionTransferOps.save,
    expected: RECEIVED,
  },
  "a customer's return": {
    open: () => open(create(SaleReturnNotiFormStore), customerReturnNoticeKind, { partnerId: shop.ann }),
    operation: customerReturnNoticeOps.stockOut,
    expected: RECEIVED,
  },
  'a return order, of which all goods come in': {
    // All 4 pieces are sent whatever was counted, but scanned codes come first: scanning c gives
    // c,a,b,d, and scanning x pushes out d.
    open: () =>
      open(create(ReceiveReturnGoodsFormStore), customerReturnOrderKind, {
        stockShopId: WAREHOUSE,
        partnerId: shop.ann,
      }),
    operation: returnOrderOps.confirm,
    expected: ['a,b,c,d', 'a,b,c,d', 'c,a,b,d', 'x,a,b,c'].map((codes) => `4 Box: ${codes}`),
  },
};

/** Saves what was counted. Returns what was sent of it. */
async function save(form: CountingForm, operation: { id: string }): Promise<string> {
  // The customer's return sends its count through `stockOut`. Its plain `save` keeps the notice
  // itself, which the last test covers.
  await ('stockOut' in form ? (form as SaleReturnNotiFormStore).stockOut() : form.save());
  dropDrafts([form]);
  // Calls of earlier counts may be recorded too, so the last one is read. That holds as long as
  // forms are saved one after the other.
  const body = service.callsOf(operation).at(-1)!.params['jsonparam'] as { details: BillLineBody[] };
  // A missing unit or code list becomes an empty text, which is how three loose pieces without
  // codes read "3 : ".
  const { num, unitName = '', uniCodes = '' } = body.details[0]!;
  return `${Number(num)} ${unitName}: ${uniCodes}`;
}

test.each(Object.entries(FORMS))(
  '%s: the unit and the known codes are sent',
  async (_, { open: openForm, operation, expected }) => {
    const sent: string[] = [];
    // Every count starts from a newly posted bill, so what one of them receives cannot reduce what
    // the next one finds.
    for (const count of Object.values(COUNTS)) {
      const form = await openForm();
      await count(form);
      sent.push(await save(form, operation));
    }
    expect(sent).toEqual(expected);
  },
);

// After a first part of 2, the remaining 2 pieces still make a box. After a first part of 1, the
// remaining 3 do not, so the unit is dropped. The first part was typed without codes, so nobody
// knows which of a, b and c are left, and only the scanned d is sent.
test.each([
  [2, '2 Box: d'],
  // No whole number of boxes is left.
  [1, '3 : d'],
])('of goods that come in two parts, only scanned codes are known: first %d', async (first, expected) => {
  const { open: openForm, operation } = FORMS['goods that were delivered ahead'];
  const form = await openForm();
  // The id is kept before the first save, so that the same bill can be loaded again for its second
  // part.
  const { id } = form;
  type(first)(form);
  await save(form, operation);
  form.setID(id);
  await form.loadForm();
  await scan('d')(form);
  form.counter.matchAll();
  expect(await save(form, operation)).toBe(expected);
});

// Only 1 piece is counted, yet the saved notice must still hold 4 pieces, all four codes and the
// unit. A count in progress must not shrink the notice.
test('a return notice that is saved with a count keeps the codes of all its goods', async () => {
  const form = await open(create(SaleReturnNotiFormStore), customerReturnNoticeKind, { partnerId: shop.ann });
  type(1)(form);
  await form.save();
  dropDrafts([form]);
  expect(shop.book.get(form.id).lines).toMatchObject([
    { num: '4', uniCodes: ['a', 'b', 'c', 'd'], extra: { unitName: 'Box' } },
  ]);
});
