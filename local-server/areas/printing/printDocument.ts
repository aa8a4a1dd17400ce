import type { Bill, BillLine } from '../../book/Bill';
import { openBalances } from '../../book/balances';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { paidOnBills } from '../../book/money';
import { ROUNDING, roundedBy } from '../../book/roundedTotal';
import { stockPlaceName } from '../../book/stockPlaces';
import type { AccountSet } from '../../core/AccountSet';
import { escapeHtml, htmlPage } from '../../core/html';
import { nameOf } from '../../core/names';
import { minus, negated } from '../../core/numbers';
import { type Caller, seesAmounts, seesProviders } from '../../core/rights';
import { specialGoods } from '../../seed/specialGoods';
import { columnsOf, wrapText } from './wrapText';

/** A name and up to three figures. */
export type DocumentRow = readonly [name: string, ...figures: string[]];

/** What a ticket shows, whatever prints or displays it. All texts are plain. */
export interface PrintDocument {
  title: string;
  /** The bill whose print count rises when the document is printed. */
  bill?: Bill;
  head: string[];
  /** The first row holds the column titles. */
  rows: DocumentRow[];
  sums: DocumentRow[];
  remark?: string;
}

export function lineName(set: AccountSet, line: BillLine): string {
  const { style, color, size } = skuNames(set, line);
  return `${style.code} ${style.name} ${color} ${size}`;
}

const tradeKinds = [saleKind, saleOrderKind, purchaseKind, purchaseOrderKind];

/** What offset bills add to the total, what was paid, and what is still open, as on the bill's page. */
function paymentRows(set: AccountSet, bill: Bill): DocumentRow[] {
  const book = bookOf(set);
  const row = (title: [string, string], amount: string): DocumentRow => [set.say(title), '', '', amount];
  const paid = book.cached(paidOnBills)(bill);
  const balance = book.cached(openBalances)(bill);
  // Other kinds do not charge their total to the partner.
  const isCharged = [saleKind, purchaseKind].includes(bill.kind);
  const offset = isCharged ? minus(minus(paid, balance), bill.total) : '0';
  return [
    ...(offset === '0' ? [] : [row(['核销', 'Offset'], offset)]),
    row(['已付', 'Paid'], paid),
    ...(Number(balance) < 0 ? [row(['欠款', 'Debt'], negated(balance))] : []),
    ...(Number(balance) > 0 ? [row(['余额', 'Balance'], balance)] : []),
  ];
}

/** A bill with all its figures, as its customer gets it. */
export function billDocument(set: AccountSet, bill: Bill): PrintDocument {
  const { shop, partner } = billNames(set, bill);
  const otherShop = stockPlaceName(set, String(bill.extra['invidref'] ?? ''));
  const isTransfer = bill.kind.amounts === 'movepricemoney';
  const isRounded = tradeKinds.includes(bill.kind) && roundedBy(bill) !== '0';
  return {
    title: `${shop} ${set.say(bill.kind.name)}`,
    bill,
    head: [`#${bill.billno} ${bill.prodate} ${partner || otherShop}`],
    rows: [
      [set.say(['商品', 'Item']), ...set.sayEach(['数量,单价,金额', 'Qty,Price,Amount'])],
      ...bill.lines.map((line): DocumentRow => [lineName(set, line), line.num, line.realprice, line.total]),
      ...bill.charges.map(
        ({ styleId, total }): DocumentRow => [nameOf(set, specialGoods, styleId), '', '', total],
      ),
      ...(isRounded ? [[set.say(ROUNDING), '', '', roundedBy(bill)] as const] : []),
    ],
    sums: [
      [set.say(['合计', 'Total']), bill.totalNum, '', bill.total],
      ...(isTransfer ? [] : paymentRows(set, bill)),
    ],
    remark: bill.remark,
  };
}

const nameAndQuantity = ([name, quantity = '']: DocumentRow): DocumentRow => [name, quantity];

/** A bill as the user may see it: without its amounts, or the name of its provider, if these are hidden. */
export function visibleDocument(caller: Caller, bill: Bill): PrintDocument {
  const { kind } = bill;
  const hidesPartner = kind.amounts === 'purprice' && !seesProviders(caller);
  const document = billDocument(caller.set, hidesPartner ? { ...bill, partnerId: '' } : bill);
  if (seesAmounts(caller, kind.amounts)) return { ...document, bill };
  return {
    ...document,
    bill,
    rows: document.rows.map(nameAndQuantity),
    sums: document.sums.slice(0, 1).map(nameAndQuantity),
  };
}

const style = `body { margin: 0 }
  .template-outer { box-sizing: border-box; max-width: 456px; margin: auto; padding: 16px; font-size: 14px }
  h1 { margin: 0; font-size: 20px; text-align: center }
  p { overflow-wrap: anywhere; white-space: pre-line }
  table { width: 100%; border-collapse: collapse }
  td { padding: 6px 4px; border-bottom: 1px solid #ddd }
  td + td { text-align: right; white-space: nowrap }
  tr:first-child, .sum { font-weight: bold }`;

function documentMarkup({ title, head, rows, sums, remark = '' }: PrintDocument): string {
  const markup = (name: string) => (cells: DocumentRow) =>
    `<tr class="${name}">${cells.map((cell) => `<td>${escapeHtml(cell)}</td>`).join('')}</tr>`;
  const table = [...rows.map(markup('row')), ...sums.map(markup('sum'))];
  const lines = head.map((line) => `<p>${escapeHtml(line)}</p>`).join('');
  const body = `<h1>${escapeHtml(title)}</h1>${lines}<table>${table.join('')}</table><p>${escapeHtml(remark)}</p>`;
  return `<div class="template-outer">${body}</div>`;
}

/** One page with the documents one below the other. `id` is that of the element that fills the page. */
export function documentHtml(documents: PrintDocument | PrintDocument[], id = 'documents'): string {
  const all = [documents].flat();
  return htmlPage(all[0]?.title ?? '', `<main id="${id}">${all.map(documentMarkup).join('')}</main>`, style);
}

/** The characters in a line of a receipt on paper of 80 mm. */
export const WIDE_COLUMNS = 48;
const figureColumns = (columns: number) => (columns < WIDE_COLUMNS ? 8 : 10);

const padding = (text: string, width: number) => ' '.repeat(Math.max(width - columnsOf(text), 0));

/** A name that would touch the figures gets a line of its own. */
function tableLines([name, ...figures]: DocumentRow, columns: number): string[] {
  const width = figureColumns(columns) - 1;
  const right = figures.map((figure) => ` ${padding(figure, width)}${figure}`).join('');
  return columnsOf(name + right) <= columns
    ? [name + padding(name + right, columns) + right]
    : [...wrapText(name, columns), padding(right, columns) + right];
}

/** The XML bill template that receipt printers take. */
export function documentXml(
  document: PrintDocument,
  globalId: string,
  copies: number,
  columns = WIDE_COLUMNS,
): string {
  const { title, bill, head, rows, sums, remark } = document;
  const rule = '-'.repeat(columns);
  const texts = (all: string[]) =>
    all.flatMap((text) => text.split('\n')).flatMap((line) => wrapText(line, columns));
  const table = (all: DocumentRow[]) => all.flatMap((row) => tableLines(row, columns));
  const lines = [...texts(head), rule, ...table(rows), rule, ...table(sums), ...texts([remark ?? ''])];
  // A control character in a name would reach the printer as a command.
  const plain = (text: string) => escapeHtml(text.replace(/\p{Cc}/gu, ' '));
  return [
    `<main globalId="${globalId}" billNo="${plain(bill?.billno ?? '')}" copies="${copies}">`,
    ...texts([title]).map((line) => `<row align="center" font="1">${plain(line)}</row>`),
    ...lines.filter(Boolean).map((line) => `<row align="left">${plain(line)}</row>`),
    '</main>',
  ].join('');
}
