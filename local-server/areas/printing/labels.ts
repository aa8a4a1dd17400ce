import Decimal from 'decimal.js';
import type { Bill, SkuIds } from '../../book/Bill';
import { billNames, skuNames } from '../../book/billRows';
import { priceDigits } from '../../book/priceDigits';
import type { AccountSet } from '../../core/AccountSet';
import { skus } from '../../seed/goods';
import { wrapText } from './wrapText';

/** How many characters of 12 dots stand between the margins of a label of 400. */
const COLUMNS = 30;

/** A CPCL label: texts above a barcode. A line break in a text would start a command, so it is dropped. */
export function label(texts: string[], barcode: string, copies: number): string {
  const plain = (text: string) => text.replace(/\p{Cc}/gu, ' ');
  const lines = texts.flatMap((text) => wrapText(plain(text), COLUMNS));
  const top = 10 + 30 * lines.length;
  return [
    `! 0 200 200 ${top + 110} ${copies}`,
    'PAGE-WIDTH 400',
    ...lines.map((line, index) => `TEXT 24 0 20 ${10 + 30 * index} ${line}`),
    'BARCODE-TEXT 7 0 5',
    `BARCODE 128 1 1 60 20 ${top + 5} ${plain(barcode)}`,
    'FORM',
    'PRINT',
    '',
  ].join('\r\n');
}

export function goodsLabels(set: AccountSet, lines: readonly (SkuIds & { num: string })[]): string {
  const allSkus = set.table(skus).all();
  const sign = set.param('sc_money_symbol') || '￥';
  return lines
    .filter(({ num }) => Number(num) > 0)
    .map((line) => {
      const { style, color, size } = skuNames(set, line);
      const sku = allSkus.find(
        ({ styleid, colorid, sizeid }) =>
          styleid === line.styleId && colorid === line.colorId && sizeid === line.sizeId,
      );
      const price = new Decimal(style.stdprice1 || 0).toDecimalPlaces(priceDigits(set)).toFixed();
      const texts = [`${style.code} ${style.name}`, `${color} ${size}`, `${sign}${price}`];
      return label(texts, sku?.barcode || style.code, Math.ceil(Number(line.num)));
    })
    .join('');
}

export function packageSticker(set: AccountSet, bill: Bill, copies: number): string {
  const { shop, partner } = billNames(set, bill);
  return label(
    [partner, shop, `${bill.prodate} ${set.say(['数量', 'Qty'])} ${bill.totalNum}`],
    bill.billno,
    copies,
  );
}
