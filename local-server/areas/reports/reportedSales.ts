import { bookOf } from '../../book/bookOf';
import { shopFilter } from '../../book/shopFilter';
import { salesLines, type TradeLine } from '../../book/tradeLines';
import type { Call } from '../../core/answer';
import { matchingRows } from '../../core/selectRows';
import { type Style, styles } from '../../seed/goods';

/**
 * The sales lines that a report sums up: those of the shops that the user may see, and that pass the request's
 * filters. `ignores` names the parameters that filter the report's rows instead.
 */
export function reportedSales(call: Call, params: object, ignores: string[] = []): TradeLine[] {
  const { set } = call;
  const isSeen = shopFilter(call);
  const byStyle = (field: keyof Style) => (line: TradeLine, ids: string) =>
    ids.split(',').includes(String(set.table(styles).find(line.styleId)?.[field]));
  const lines = salesLines(bookOf(set)).filter(({ shopId }) => isSeen(shopId));
  return matchingRows(lines, params, {
    fields: { shopid: 'shopId', dwid: 'partnerId', deliver: 'staffId', styleid: 'styleId' },
    filters: {
      styledwid: byStyle('dwid'),
      styleclassid: byStyle('classid'),
      brandid: byStyle('brandid'),
      season: byStyle('season'),
    },
    ignores,
  });
}
