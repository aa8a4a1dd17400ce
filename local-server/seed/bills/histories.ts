import { OpType } from '@client/contract/billHistory';
import type { Bill, LineInput } from '../../book/Bill';
import { pricedLine, withNum } from '../../book/lines';
import { markPrinted, markShared } from '../../book/outputs';
import { styles } from '../goods';
import { type SampleTrade, skusOf } from './SampleTrade';

/** The lines as they were first entered by mistake: one too high, one missing and one too many. */
export function mistakenLines({ stylesOnSale }: SampleTrade, lines: LineInput[]): LineInput[] {
  const [first, ...others] = lines;
  const style = stylesOnSale.find(({ id }) => lines.every(({ styleId }) => styleId !== id));
  if (!first || !style) return lines;
  const unwanted = pricedLine(skusOf(style)[0]!, { num: '1', price: style.stdprice2, cost: style.purprice });
  return [withNum(first, String(Number(first.num) + 1)), ...others.slice(0, -1), unwanted];
}

export function printTicket(trade: SampleTrade, bill: Bill) {
  const [name = '', connection = ''] = trade.set.sayEach(['前台,蓝牙', 'Counter,Bluetooth']);
  markPrinted(trade.book, bill, trade.authorOf(bill), { name, connection, copies: 1 });
}

/** Attaches a picture to a sales bill, marks its goods as ready for a while, and shares it in both ways. */
export function followUp(trade: SampleTrade, sale: Bill) {
  const { book, set } = trade;
  const author = trade.authorOf(sale);
  const fileid = sale.lines.map(({ styleId }) => set.table(styles).get(styleId).fileid).find(Boolean);
  if (fileid) book.edit(sale.id, { extra: { ...sale.extra, fileid: fileid.split(',')[0] } }, author);
  for (const isAllotted of [true, false]) book.mark(sale.id, { isAllotted }, author);
  for (const opType of [OpType.shareTicket, OpType.sharePreview]) markShared(book, sale, author, opType);
}
