/*
 * Builds the documents that a print operation puts on paper. `documentsByOperation` pairs each
 * operation with a builder, which reads the bills or the ledger named by the request and returns
 * titles, head lines, rows and sums. Most bills go through `bills`; `progress` shows quantities
 * sent and open instead, and statements and waybills have builders of their own. What a caller may
 * see is settled while the document is built, so later steps get no hidden amounts from a
 * statement.
 */
import type { LogisticsAddressItem } from '@client/contract/logistics';
import { type PrintOperation, type PrintParams, printOps } from '@client/contract/printing';
import { PrintType } from '@client/contract/printTypes';
import type { Bill, BillKind } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { customerReturnNoticeKind } from '../../book/kinds/customerReturnNotice';
import { customerReturnOrderKind } from '../../book/kinds/customerReturnOrder';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { requisitionKind } from '../../book/kinds/requisition';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { transferOutKind } from '../../book/kinds/transferOut';
import { chargesGoods, partnerLedger } from '../../book/ledger';
import { shippedLines, totalProgress } from '../../book/progress';
import type { AccountSet } from '../../core/AccountSet';
import type { Received } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { type Caller, seesAmounts } from '../../core/rights';
import { timeText } from '../../core/times';
import type { Wording } from '../../core/wording';
import { shops } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { requireBalances } from '../balances/requireBalances';
import { logisticsBill, waybillOf } from '../logistics/waybills';
import { balanceRight, OTHER_SHOPS, statementRight, statementScope } from '../statements/statementRules';
import { pickingDocumentOps, pickingDocuments } from './pickingPrints';
import {
  billDocument,
  type DocumentRow,
  lineName,
  type PrintDocument,
  visibleDocument,
} from './printDocument';

type Params = Received<PrintParams>;
/**
 * Takes the caller and not just the account set, because the amounts shown depend on rights. It
 * returns a list, as one request can name several bills.
 */
export type Documents = (caller: Caller, params: Params) => PrintDocument[];

/** The statements that list each bill's goods. */
const BY_DETAIL = [PrintType.proAccountCheckByDetail, PrintType.accountCheckByDetail].map(String);

/**
 * `ids` may hold several ids with commas and goes before `pk`: '12,15' gives two bills in that
 * order. The kinds are passed on to the book's `get` with each id.
 */
export const billsOf = (set: AccountSet, { ids, pk }: Params, ...kinds: BillKind[]): Bill[] =>
  String(ids ?? pk)
    .split(',')
    .map((id) => bookOf(set).get(id, ...kinds));

/**
 * The kinds are fixed when the table below is built; the caller and params arrive with each
 * request.
 */
const bills =
  (...kinds: BillKind[]): Documents =>
  (caller, params) =>
    billsOf(caller.set, params, ...kinds).map((bill) => visibleDocument(caller, bill));

/**
 * `rows` and `sums` stand after the spread, so they replace those of `billDocument`. The result
 * keeps the bill's title and head but lists quantities in place of prices.
 */
const progress =
  (kind: BillKind): Documents =>
  ({ set }, params) =>
    billsOf(set, params, kind).map((bill) => {
      // The lines and the totals come from the same `shippedLines`, so the sums agree with the
      // rows above them.
      const lines = bookOf(set).cached(shippedLines)(bill);
      const { delivered, open } = totalProgress(lines);
      return {
        ...billDocument(set, bill),
        rows: [
          [set.say(['商品', 'Item']), ...set.sayEach(['数量,已发,未发', 'Qty,Sent,Open'])],
          ...lines.map((line): DocumentRow => [lineName(set, line), line.num, line.delivered, line.open]),
        ],
        sums: [[set.say(['合计', 'Total']), bill.totalNum, delivered, open]],
      };
    });

/**
 * Adds the supplying warehouse to the progress of a requisition. It reads the warehouse from the
 * `bill` that `progress` leaves on the document, so that field must survive there.
 */
const requisitions: Documents = (caller, params) =>
  progress(requisitionKind)(caller, params).map((document) => ({
    ...document,
    head: [
      ...document.head,
      `${caller.set.say(['供货仓库', 'From'])}: ${nameOf(caller.set, shops, String(document.bill?.extra['targetinvid']))}`,
    ],
  }));

/**
 * Serves customers and providers alike: the rights are chosen from the partner, not from the
 * operation. Rights are checked twice, first whether the caller may have the statement at all,
 * then whether it shows amounts.
 */
const statement: Documents = (caller, { clientid = '', shopid, prodate1, prodate2, printType = '' }) => {
  const { set } = caller;
  const partner = set.table(partners).get(clientid);
  // Stands before the ledger is read, so a refused caller gets no part of the statement.
  requireBalances(caller, balanceRight(partner));
  // One scope feeds both the ledger and the head line, so the period printed is the one that was
  // summed.
  const scope = { partnerId: clientid, shopid, prodate1, prodate2 };
  const ledger = partnerLedger(bookOf(set), scope);
  // Each ledger row gives a bill row with due and paid. In a detailed statement the goods follow,
  // indented, with the line's total under due and nothing under paid, for example `  Scarf x5`, 50
  // and an empty cell.
  const rows = ledger.rows.flatMap((row): DocumentRow[] => {
    const { prodate, billno, lines } = row.bill;
    // Goods are listed if the print type asks for them and the row charges goods. Without a print
    // type the default '' matches neither type, so bills stand alone.
    const goods = BY_DETAIL.includes(printType) && chargesGoods(row) ? lines : [];
    return [
      [`${prodate} ${billno}`, row.due, row.paid],
      ...goods.map((line): DocumentRow => [`  ${lineName(set, line)} x${line.num}`, line.total, '']),
    ];
  });
  // The line for other shops appears unless `atOtherShops` is exactly the string '0'.
  const document: PrintDocument = {
    title: `${partner.name} ${set.say(['对账单', 'Statement'])}`,
    head: [statementScope(set, scope)],
    rows: [[set.say(['单据', 'Bill']), ...set.sayEach(['应付,已付', 'Due,Paid'])], ...rows],
    sums: [
      [set.say(['期初余额', 'Opening balance']), ledger.opening],
      [set.say(['期末余额', 'Closing balance']), ledger.closing],
      ...(ledger.atOtherShops === '0' ? [] : [[set.say(OTHER_SHOPS), ledger.atOtherShops] as const]),
    ],
  };
  // Without the right to amounts, each row is cut to its first cell, so `Bill, Due, Paid` becomes
  // `Bill`, and the sums go altogether. Names and quantities of goods stay, because they are part
  // of that first cell.
  if (seesAmounts(caller, statementRight(partner))) return [document];
  return [{ ...document, rows: document.rows.map(([name]): DocumentRow => [name]), sums: [] }];
};

const waybillDocuments: Documents = ({ set }, { pk }) => {
  // `pk` is the id of the bill, not of the waybill. A bill that was never given one is refused
  // rather than printed empty.
  const waybill = waybillOf(set, String(pk));
  if (!waybill) throw new Refusal(['该单据没有快递单', 'This bill has no waybill.']);
  const { logisBillCode, providerName, sendItem, receiveItem } = logisticsBill(set, waybill);
  // A missing address yields no lines, so the head holds two lines for each party that is known.
  const lineOf = (role: Wording, address?: LogisticsAddressItem): string[] =>
    address
      ? [
          `${set.say(role)}: ${address.name} ${address.mobile}`,
          [address.province, address.city, address.area, address.detail].join(' '),
        ]
      : [];
  return [
    {
      title: `${providerName} ${logisBillCode}`,
      head: [...lineOf(['寄件人', 'From'], sendItem), ...lineOf(['收件人', 'To'], receiveItem)],
      rows: [[set.say(['快递单', 'Waybill'])]],
      sums: [],
    },
  ];
};

/**
 * Needs no bill and no params, so it prints even when the book is empty.
 */
export const testPage = (set: AccountSet): PrintDocument => ({
  title: set.say(['打印测试', 'Test print']),
  head: [set.profile.name, timeText(Date.now())],
  rows: [['0123456789']],
  sums: [],
});

/** The documents of each print operation. A new kind of bill adds a row here. */
export const documentsByOperation: [PrintOperation, Documents][] = [
  [printOps.sale, bills(saleKind, saleDeliveryKind)],
  [printOps.deliveries, bills(saleDeliveryKind, saleKind)],
  [printOps.saleOrder, bills(saleOrderKind)],
  [printOps.saleReturnNotice, bills(customerReturnNoticeKind)],
  [printOps.receivedReturn, bills(customerReturnOrderKind)],
  [printOps.purchase, bills(purchaseKind)],
  [printOps.purchaseOrder, bills(purchaseOrderKind)],
  [printOps.transfer, bills(transferOutKind)],
  [printOps.requireGoods, requisitions],
  [printOps.waitingDelivery, progress(saleKind)],
  [printOps.owingOrders, progress(saleOrderKind)],
  [printOps.saleOrderWithDeliveries, progress(saleOrderKind)],
  [printOps.customerStatement, statement],
  [printOps.providerStatement, statement],
  [printOps.waybill, waybillDocuments],
  [printOps.cloudWaybill, waybillDocuments],
  ...pickingDocumentOps.map((operation): [PrintOperation, Documents] => [operation, pickingDocuments]),
  [printOps.test, ({ set }) => [testPage(set)]],
];
