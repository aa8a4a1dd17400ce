/*
 * Describes how bills are saved through their screens, mostly bills that continue another
 * document, and hands the table to testSaves. In an entry, `params` posts what the form needs into
 * the book of the local server and returns the route parameters, `fill` waits for the page and
 * enters something, and `buttons` lists the presses that save. `save`, `kind` and `saved` name the
 * operation, the kind of bill and the values it should have. The variables `asked` and `owed`
 * carry a bill from `params` to `fill`, so `params` has to run first.
 */
import { returnOrderOps } from '@client/contract/customerReturnOrders';
import { deliveryAheadOps } from '@client/contract/deliveriesAhead';
import { countHandlingOps, stockAdjustmentOps } from '@client/contract/inventory';
import { logisticsOps } from '@client/contract/logistics';
import { mergedReceiptOps } from '@client/contract/mergedReceipts';
import { requireGoodsPickingOps } from '@client/contract/ordersToPick';
import { owedGoodsOps, waitDeliverOps } from '@client/contract/owedGoods';
import { pickingDeliveryOps } from '@client/contract/pickingBills';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { orderNeedOps } from '@client/contract/purchaseOrders';
import { requisitionTransferOps } from '@client/contract/requisitions';
import { customerReturnNoticeOps, providerReturnNoticeOps } from '@client/contract/returnNotices';
import { saleBillOps } from '@client/contract/saleBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { sampleLendingOps } from '@client/contract/sampleLendings';
import { transferInOps } from '@client/contract/transfers';
import { PartnerKind } from '@client/contract/values';
import { PickingBillType } from '@client/contract/warehouse';
import { fireEvent, screen } from '@testing-library/react-native';
import { choose } from '@/app/testing/choose';
import { pressText } from '@/app/testing/pressText';
import { type SavingForm, testSaves } from '@/app/testing/saveUnderFaults';
import { BillType } from '@/billing/BillType';
import { logisticsBills } from '../../../local-server/areas/logistics/waybills';
import type { Bill, BillInput, BillKind } from '../../../local-server/book/Bill';
import { countHandlingKind } from '../../../local-server/book/kinds/countHandling';
import { customerReturnNoticeKind } from '../../../local-server/book/kinds/customerReturnNotice';
import { customerReturnOrderKind } from '../../../local-server/book/kinds/customerReturnOrder';
import { deliveryAheadKind } from '../../../local-server/book/kinds/deliveryAhead';
import { otherStockOutKind } from '../../../local-server/book/kinds/otherStockOut';
import { pickingBillKind } from '../../../local-server/book/kinds/pickingBill';
import { providerReturnNoticeKind } from '../../../local-server/book/kinds/providerReturnNotice';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { purchaseOrderKind } from '../../../local-server/book/kinds/purchaseOrder';
import { requisitionKind } from '../../../local-server/book/kinds/requisition';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { saleDeliveryKind } from '../../../local-server/book/kinds/saleDelivery';
import { saleOrderKind } from '../../../local-server/book/kinds/saleOrder';
import { sampleLendingKind } from '../../../local-server/book/kinds/sampleLending';
import { sampleReturnKind } from '../../../local-server/book/kinds/sampleReturn';
import { setAsideKind } from '../../../local-server/book/kinds/setAside';
import { stockAdjustmentKind } from '../../../local-server/book/kinds/stockAdjustment';
import { stockTakeKind } from '../../../local-server/book/kinds/stockTake';
import { terminationKind } from '../../../local-server/book/kinds/termination';
import { transferInKind } from '../../../local-server/book/kinds/transferIn';
import { transferOutKind } from '../../../local-server/book/kinds/transferOut';
import { pricedLine, withNum } from '../../../local-server/book/lines';
import { createPickings } from '../../../local-server/book/picking/createPickings';
import { finishPicking } from '../../../local-server/book/picking/pickGoods';
import { followingLine } from '../../../local-server/book/progress';
import { styles } from '../../../local-server/seed/goods';
import { newPartner, partners } from '../../../local-server/seed/partners';
import { COAT, type TestShop } from '../../../local-server/TestShop';

const BY = { operatorId: '101' };
const SKU = { styleId: COAT, colorId: '1', sizeId: '1' };
/**
 * The provider of the coat, read from its style, so that a purchase is posted for the partner the
 * goods belong to.
 */
const providerOf = ({ set }: TestShop) => set.table(styles).get(COAT).dwid;

/** Posts a bill for two coats, which the form follows. */
function post(shop: TestShop, kind: BillKind, head: BillInput = {}, time?: string): Bill {
  // Two coats at 100 make the total of 200 that many entries expect. `head` is spread last, so it
  // can replace the shop and even the lines.
  const lines = [pricedLine(SKU, { num: '2', price: '100', cost: '50' })];
  return shop.book.post(kind, { shopId: '1', lines, ...head }, { ...BY, time });
}

/** A colleague halves the quantities of the bill that was posted last. */
const editNewest =
  (kind: BillKind) =>
  ({ book }: TestShop) => {
    // Takes the last valid bill of the kind, so it must run after `params` has posted the source.
    // Each line goes from 2 to 1, which leaves less than the open form has loaded.
    const { id, lines } = book.validBills(kind).at(-1)!;
    book.edit(id, { lines: lines.map((line) => withNum(line, '1')) }, BY);
  };

/**
 * Part of the draft text of the two forms that are filled with a single press on plus, which makes
 * the count 1.
 */
const COUNTED = '"recvnum":1';

/**
 * Waits until the element is there, and fails if several match. A pattern such as
 * /^count_.*_plus$/ therefore relies on the source having one line.
 */
const press = async (testID: string | RegExp) => fireEvent.press(await screen.findByTestId(testID));
/**
 * A page can show several of these boxes, and the first is the one pressed.
 */
const checkAll = async () =>
  fireEvent.press((await screen.findAllByRole('checkbox', { name: 'Select all' }))[0]!);

/**
 * Set by the `params` of the requisition picking, whose `fill` builds a test ID from the bill and
 * its line.
 */
let asked: Bill;
/**
 * Set by owe() and read by the fill steps that need the line ID of the owed coat.
 */
let owed: Bill;
/**
 * Switches on three shop parameters and then sells Ann two coats that are to be delivered later.
 * The forms for owed goods start from this bill.
 */
function owe(shop: TestShop) {
  for (const code of ['sales_deliver_separate_mode', 'sales_new_owe_model', 'sales_bill_terminal_mode'])
    shop.set.params.set(code, '1');
  owed = post(shop, saleKind, { partnerId: shop.ann, deliversLater: true });
}

/**
 * Selecting everything takes both owed coats, and one press on minus leaves 1. That is why the
 * button reads "Deliver (1)" and the stored bill has a total of 1, a part of what is owed.
 */
async function chooseOwedCoat() {
  await press('check-all');
  await press(`line_${owed.lines[0]!.id}_minus`);
}

const forms: Record<string, SavingForm> = {
  'sales bill of an order': {
    route: 'SaleBillByOrderForm',
    // The form receives just the ID of the order and loads the rest itself.
    params: (shop) => ({ id: post(shop, saleOrderKind, { partnerId: shop.ann }).id }),
    // Nothing has to be entered, since the order supplies the quantities. Waiting for the coat
    // makes sure that they have arrived before the save is pressed.
    fill: () => screen.findByTestId(`spu_${COAT}`),
    buttons: ['Settle', 'Save'],
    save: saleBillOps.saveByOrder,
    kind: saleKind,
    saved: { totalNum: '2', total: '200' },
    changeSource: editNewest(saleOrderKind),
  },
  'purchase of an order': {
    route: 'PurchaseBillByOrderForm',
    // The partner is the coat's own provider, not an arbitrary one.
    params: (shop) => ({ id: post(shop, purchaseOrderKind, { partnerId: providerOf(shop) }).id }),
    fill: () => screen.findByTestId(`spu_${COAT}`),
    buttons: ['Settle', 'Save'],
    save: purchaseBillOps.saveByOrder,
    kind: purchaseKind,
    saved: { totalNum: '2', total: '200' },
    repeated: /Purchase saved/,
    changeSource: editNewest(purchaseOrderKind),
  },
  'purchase of a delivery': {
    route: 'WaitPurchaseForm',
    params: (shop) => ({ id: post(shop, deliveryAheadKind, { partnerId: providerOf(shop) }).id }),
    // Here the count starts at nothing, so one press on plus receives 1 of the 2 coats. The bill
    // then has a total of 100 and not 200.
    fill: () => press(/^count_.*_plus$/),
    buttons: ['Receive', 'Confirm'],
    save: deliveryAheadOps.save,
    kind: purchaseKind,
    saved: { totalNum: '1', total: '100' },
    draft: [COUNTED],
    repeated: /saved for .* meanwhile/,
  },
  'order of what sales need': {
    route: 'PurchaseOrderBySaleOrderList',
    // The page gets no ID. It works from the sales orders in the book, so one is posted and the
    // parameters stay empty.
    params(shop) {
      post(shop, saleOrderKind, { partnerId: shop.ann });
      return {};
    },
    async fill(shop) {
      // The needs are listed by provider, so the provider of the coat has to be opened before the
      // coat itself can appear.
      await pressText(shop.set.table(partners).get(providerOf(shop)).name);
      await screen.findByTestId(`spu_${COAT}`);
    },
    buttons: ['Save'],
    save: orderNeedOps.save,
    kind: purchaseOrderKind,
    saved: {},
    // The colleague doesn't edit the sales order but orders its goods. followingLine gets the sold
    // line with its full quantity, 2, so the new purchase order covers the whole need that the
    // open form still shows.
    changeSource({ book }) {
      const sold = book.validBills(saleOrderKind).at(-1)!;
      const lines = sold.lines.map((line) => followingLine(sold, line, line.num));
      book.post(purchaseOrderKind, { shopId: '1', lines }, BY);
    },
  },
  'receipt of a transfer': {
    route: 'TransferInForm',
    // Shop 2 sends the goods and names shop 1 in `invidref`, so the session receives them. The
    // form also needs the bill type, to open the transfer as one that is waiting.
    params: (shop) => ({
      id: post(shop, transferOutKind, { shopId: '2', stockShopId: '2', extra: { invidref: '1' } }).id,
      billType: BillType.transferWaiting,
    }),
    fill: () => screen.findByTestId(`spu_${COAT}`),
    buttons: ['Confirm receipt'],
    save: transferInOps.save,
    kind: transferInKind,
    saved: { totalNum: '2' },
    repeated: /^Goods received$/,
    changeSource: editNewest(transferOutKind),
  },
  'transfer for a requisition': {
    route: 'TransferOutFormByRequireGoods',
    // Shop 2 asks and `targetinvid` names shop 1, which is why the answer is a transfer out of
    // shop 1.
    params: (shop) => ({
      id: post(shop, requisitionKind, { shopId: '2', extra: { targetinvid: '1' } }).id,
    }),
    // The requested 2 are not taken over as counts. One press on plus sends 1, which is also what
    // the draft has to contain.
    fill: () => press(/^count_.*_plus$/),
    buttons: ['Confirm transfer'],
    save: requisitionTransferOps.save,
    kind: transferOutKind,
    saved: { totalNum: '1' },
    draft: [COUNTED],
    repeated: /^Saved$/,
    changeSource: editNewest(requisitionKind),
  },
  'delivery of a part of the owed goods': {
    route: 'SaleDeliverNewOwe',
    // The page lists what a customer is owed, so it is opened for Ann and not for the ID of the
    // sale.
    params(shop) {
      owe(shop);
      return { customerItem: { id: shop.ann, title: 'Ann' } };
    },
    fill: chooseOwedCoat,
    buttons: ['Deliver (1)'],
    save: saleDeliveryOps.deliverSales,
    kind: saleDeliveryKind,
    saved: { totalNum: '1' },
  },
  'setting aside of owed goods': {
    route: 'SaleDeliverNewOwe',
    // Starts like the delivery above, with one more parameter switched on for the button that adds
    // to the delivery list.
    params(shop) {
      owe(shop);
      shop.set.params.set('sales_show_distribute', '1');
      return { customerItem: { id: shop.ann, title: 'Ann' } };
    },
    fill: chooseOwedCoat,
    buttons: ['Add to delivery list', 'Confirm'],
    save: waitDeliverOps.addSaleLines,
    kind: setAsideKind,
    saved: { totalNum: '1' },
    // It replaces what was set aside of a line before.
    repeated: /^Added$/,
  },
  'waybill of a sales bill': {
    route: 'SetLogistics',
    // The customer's details are passed along with the ID of the sale, as the form takes them from
    // its route parameters.
    params: (shop) => ({
      id: post(shop, saleKind, { partnerId: shop.ann }).id,
      ...{ dwid: shop.ann, customerName: 'Ann', mobile: '13812345678', addr: '浙江省杭州市西湖区文三路1号' },
    }),
    async fill() {
      // The address must be on the page before the company is chosen, so that the waybill isn't
      // ordered from a form that is still being filled.
      await screen.findByText(/文三路1号/);
      await choose('Logistics company', 'Tongda Freight');
    },
    buttons: ['Order waybill'],
    save: logisticsOps.order,
    // Waybills have no fixed kind in the book's list of kinds. They are looked up from the data of
    // the running shop, hence a function.
    kind: ({ set }) => logisticsBills(set),
    saved: { customerName: 'Ann', logisBillCode: expect.stringMatching(/^TD/) },
    repeated: /Waybill ordered/,
  },
  'picking of a requisition': {
    route: 'VAVUzo_RequireGoodsPicking',
    params(shop) {
      // A purchase of the same two coats comes first, ahead of the requisition that asks for them.
      post(shop, purchaseKind);
      // The oldest requisition is the first in the list.
      asked = post(
        shop,
        requisitionKind,
        { shopId: '2', extra: { targetinvid: '1' } },
        '2020-01-01 08:00:00',
      );
      return {};
    },
    // The test ID joins the bill and its line, since the page lists lines of several requisitions.
    // Minus lowers the 2 to 1, so the picking list has a total of 1.
    fill: () => press(`line_${asked.id}_${asked.lines[0]!.id}_minus`),
    buttons: ['Create picking list'],
    save: requireGoodsPickingOps.create,
    kind: pickingBillKind,
    saved: { totalNum: '1' },
  },
  'end of a part of the owed goods': {
    route: 'SaleFinishOwe',
    // The page opens for the sale itself, so the type is passed with the ID to tell which sort of
    // bill is meant.
    params(shop) {
      owe(shop);
      return { billId: owed.id, billType: BillType.Sale };
    },
    // Selects both owed coats and takes one back, so the termination ends 1 and the other stays
    // owed.
    async fill() {
      await checkAll();
      await press(`line_${owed.lines[0]!.id}_minus`);
    },
    buttons: ['End', 'Confirm'],
    save: owedGoodsOps.terminateSale,
    kind: terminationKind,
    saved: { totalNum: '1' },
  },
  'handling of a stock count': {
    route: 'InventoryDealFormScreen',
    // A stock count is posted and the page finds it without parameters.
    params(shop) {
      post(shop, stockTakeKind);
      return {};
    },
    // The numbers of stock counts start with #PD. Several can be listed, so findAll is needed, as
    // the single query would fail on two.
    fill: () => screen.findAllByText(/^#PD/),
    buttons: ['Update stock', 'Confirm'],
    save: countHandlingOps.save,
    kind: countHandlingKind,
    saved: {},
    repeated: /The stock has already been updated/,
    changeSource: editNewest(stockTakeKind),
  },
  'stock adjustment': {
    route: 'GoodsInvAdjust',
    // Adjusts a style directly, without a source bill, so the shop isn't used and `changeSource`
    // is absent.
    params: () => ({ model: {}, pk: COAT, name: 'Coat', code: 'A3' }),
    async fill() {
      // There is a field for each colour and size. The first one is changed and the rest keep
      // their values.
      const [field] = await screen.findAllByTestId(/^sku_.*_num$/);
      fireEvent.changeText(field!, '100000');
    },
    buttons: ['Save'],
    save: stockAdjustmentOps.save,
    kind: stockAdjustmentKind,
    saved: {},
  },
  'return of lent samples': {
    route: 'SampleClothingReturnRegister',
    params(shop) {
      post(shop, sampleLendingKind, { partnerId: shop.ann });
      return {};
    },
    async fill() {
      // The box that selects all exists for loaded rows, so the lending of Ann has to be shown
      // before it is pressed.
      await screen.findByText('Ann');
      await checkAll();
    },
    buttons: ['Register return'],
    save: sampleLendingOps.register,
    kind: sampleReturnKind,
    saved: { totalNum: '2' },
  },
  'return that a customer has ordered': {
    route: 'ReviceReturnGoods',
    // The order of the return is posted, and the page lists it under the customer. It is found by
    // name and not by ID.
    params(shop) {
      post(shop, customerReturnOrderKind, { partnerId: shop.ann });
      return {};
    },
    async fill() {
      // Opens the customer's return. The goods then come back as a sales bill with a negative
      // quantity, -2.
      await pressText('Ann');
      await screen.findByTestId(`spu_${COAT}`);
    },
    buttons: ['Receive', 'Confirm'],
    save: returnOrderOps.confirm,
    kind: saleKind,
    saved: { totalNum: '-2' },
    repeated: /has been completed/,
  },
  'announced return of a customer': {
    route: 'SaleReturnGoodsNotiForm',
    // The notice holds positive quantities. Its confirmation is stored as a sales bill of -2 and
    // -200.
    params: (shop) => ({ id: post(shop, customerReturnNoticeKind, { partnerId: shop.ann }).id }),
    fill: () => screen.findByTestId(`spu_${COAT}`),
    buttons: ['Confirm return', 'Confirm'],
    save: customerReturnNoticeOps.stockOut,
    kind: saleKind,
    repeated: /has been completed/,
    saved: { totalNum: '-2', total: '-200' },
  },
  'announced return to a provider': {
    route: 'ReturnGoodsNotiForm',
    // The mirror of the customer's return: goods go back to the provider as a purchase bill with
    // negative numbers.
    params: (shop) => ({ id: post(shop, providerReturnNoticeKind, { partnerId: providerOf(shop) }).id }),
    fill: () => screen.findByTestId(`spu_${COAT}`),
    buttons: ['Stock out'],
    save: providerReturnNoticeOps.stockOut,
    kind: purchaseKind,
    repeated: /has been completed/,
    saved: { totalNum: '-2', total: '-200' },
  },
  'purchase of several orders': {
    route: 'PurchaseBillByOrderList',
    // Two orders of 2 coats each are received in one bill, so the button shows 4 and the bill
    // comes to 4 × 100 = 400.
    params(shop) {
      shop.set.params.set('pur_order_pured_mode', '4');
      // A provider that was just added has no other orders. With a seeded one, selecting
      // everything could take in further orders and the 4 would no longer hold.
      const mill = { ...newPartner(shop.set, PartnerKind.provider), name: 'Mill' };
      const { id: dwid, name: dwName } = shop.set.table(partners).add(mill);
      // The loop variable is unused. The array just makes the post happen twice.
      for (const _ of [1, 2]) post(shop, purchaseOrderKind, { partnerId: dwid });
      return { dwid, dwName };
    },
    fill: () => press('check-all'),
    buttons: ['Stock in (4)'],
    save: mergedReceiptOps.save,
    kind: purchaseKind,
    saved: { totalNum: '4', total: '400' },
  },
  'delivery of picked goods': {
    route: 'VAVUzo_CheckGoodsForm',
    // A picking bill can't be posted like the others. It is created from a request and then
    // finished, and the form opens the finished bill.
    params(shop) {
      const lines = [pricedLine(SKU, { num: '2', price: '100', cost: '50' })];
      const picking = { billType: PickingBillType.Other, shopId: '1', stockShopId: '1', lines };
      // One request gives one bill, which is taken from the returned list.
      const [bill] = createPickings(shop.book, shop.set, [picking], BY);
      return { id: finishPicking(shop.book, bill!, BY).id };
    },
    fill: () => screen.findByTestId(`spu_${COAT}`),
    buttons: ['Confirm check', 'Confirm'],
    save: pickingDeliveryOps.confirm,
    kind: otherStockOutKind,
    saved: { totalNum: '2' },
    repeated: /has changed/,
  },
};

// Registers the tests while the module loads. The `params` and `fill` functions in the table run
// later, inside a test.
testSaves(forms);
