import dayjs from 'dayjs';
import type { Bill } from '../../book/Bill';
import { sampleLendingKind } from '../../book/kinds/sampleLending';
import { sampleReturnKind } from '../../book/kinds/sampleReturn';
import { pricedLine } from '../../book/lines';
import { followingLine } from '../../book/progress';
import { type SampleTrade, skusOf } from './SampleTrade';
import { mainShop } from './stockBills';

function lend(trade: SampleTrade): Bill {
  const style = trade.dice.pick(trade.stylesOnSale);
  const stocked = skusOf(style).filter((sku) => trade.inStock(mainShop.shopId, sku) > 3);
  const { stdprice1: price = '0', purprice: cost } = style;
  return trade.post(sampleLendingKind, {
    ...mainShop,
    partnerId: trade.customer().id,
    lines: stocked.slice(0, 2).map((sku) => pricedLine(sku, { num: '3', price, cost })),
    extra: { rentalScheduledDate: dayjs(trade.day).add(7, 'day').format('YYYY-MM-DD') },
  });
}

const takeBack = (trade: SampleTrade, lending: Bill, num: string) =>
  trade.post(sampleReturnKind, {
    ...mainShop,
    partnerId: lending.partnerId,
    sourceId: lending.id,
    lines: lending.lines.map((line) => followingLine(lending, line, num)),
  });

/** Two lendings that are still out, one that has come back in part, one that has come back, and a voided one. */
export function postLendings(trade: SampleTrade) {
  const [, , partial, complete, voided] = Array.from({ length: 5 }, () => lend(trade));
  takeBack(trade, partial!, '1');
  takeBack(trade, complete!, '3');
  trade.book.disable(voided!.id, trade.authorOf(voided!));
}
