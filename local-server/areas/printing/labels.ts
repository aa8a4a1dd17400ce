import Decimal from 'decimal.js';
import type { Bill, SkuIds } from '../../book/Bill';
import { billNames, skuNames } from '../../book/billRows';
import { findSku } from '../../book/findSku';
import { heldNum, pickingBillKind } from '../../book/kinds/pickingBill';
import { priceDigits } from '../../book/priceDigits';
import type { AccountSet } from '../../core/AccountSet';
import { sumOf } from '../../core/numbers';
import { wrapText } from './wrapText';

/** How many characters of 12 dots stand between the margins of a label of 400. */
const COLUMNS = 30;

/** The links that the client reads on parcels. */
const PARCEL_LINK = 'https://example.com/d/land?bId=';

/** A line break in a text would start a command. */
const plain = (text: string) => text.replace(/\p{Cc}/gu, ' ');

/** A code that scanners read, and the space that it takes, in dots. */
interface Code {
  height: number;
  at: (y: number) => string[];
}

const barcode = (content: string): Code => ({
  height: 110,
  at: (y) => ['BARCODE-TEXT 7 0 5', `BARCODE 128 1 1 60 20 ${y} ${plain(content)}`],
});

/** Holds a link, which would be too wide as a barcode. */
const qrCode = (content: string): Code => ({
  height: 150,
  at: (y) => [`BARCODE QR 20 ${y} M 2 U 4`, `MA,${plain(content)}`, 'ENDQR'],
});

/** A CPCL label: texts above a code. */
function codeLabel(texts: string[], code: Code, copies: number): string {
  const lines = texts.flatMap((text) => wrapText(plain(text), COLUMNS));
  const top = 10 + 30 * lines.length;
  return [
    `! 0 200 200 ${top + code.height} ${copies}`,
    'PAGE-WIDTH 400',
    ...lines.map((line, index) => `TEXT 24 0 20 ${10 + 30 * index} ${line}`),
    ...code.at(top + 5),
    'FORM',
    'PRINT',
    '',
  ].join('\r\n');
}

export const label = (texts: string[], content: string, copies: number) =>
  codeLabel(texts, barcode(content), copies);

/** A label for a parcel, with the number of its bill and the code by which the client knows the parcel. */
export function parcelLabel(texts: string[], { kind, id, billno }: Bill, copies: number): string {
  const code = kind === pickingBillKind ? barcode(`JHD:${id}`) : qrCode(`${PARCEL_LINK}${id}`);
  return codeLabel([...texts, billno], code, copies);
}

export function goodsLabels(set: AccountSet, lines: readonly (SkuIds & { num: string })[]): string {
  const sign = set.param('sc_money_symbol') || '￥';
  return lines
    .filter(({ num }) => Number(num) > 0)
    .map((line) => {
      const { style, color, size } = skuNames(set, line);
      const price = new Decimal(style.stdprice1 || 0).toDecimalPlaces(priceDigits(set)).toFixed();
      const texts = [`${style.code} ${style.name}`, `${color} ${size}`, `${sign}${price}`];
      return label(texts, findSku(set, line)?.barcode || style.code, Math.ceil(Number(line.num)));
    })
    .join('');
}

export function packageSticker(set: AccountSet, bill: Bill, copies: number): string {
  const { shop, partner } = billNames(set, bill);
  const num = sumOf(bill.lines.map((line) => heldNum(bill, line)));
  return parcelLabel([partner, shop, `${bill.prodate} ${set.say(['数量', 'Qty'])} ${num}`], bill, copies);
}
