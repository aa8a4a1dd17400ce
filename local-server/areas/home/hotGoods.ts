/*
 * Turns the sales lines of one shop into a ranking of styles. The lines are first summed by style,
 * then joined with the style records and prices, and only then narrowed by state, market date and
 * search text. Picture addresses and colour documents are made last, for the rows that passed.
 * Sorting by pieces and paging are left to `listOf`.
 */
import { type HotGoodsQuery, type HotGoodsRow, MarketMode } from '@client/contract/home';
import { GoodsSearchLabel } from '@client/contract/selectMats';
import dayjs from 'dayjs';
import { bookOf } from '../../book/bookOf';
import { isGoods, salesLines } from '../../book/tradeLines';
import { pictureUrl } from '../../core/addresses';
import type { Call, Received } from '../../core/answer';
import { listOf, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { styles } from '../../seed/goods';
import { matchesText } from '../goods/styleFilters';
import { colorDocsOf } from '../goods/styleRecord';
import { stylePrice } from '../selectMats/stylePrice';

type Query = Received<HotGoodsQuery>;

function marketFilter({
  marketMode,
  customMarketDate1,
  customMarketDate2,
}: Query): (date: string) => boolean {
  // Dates as YYYY-MM-DD text sort like the days they name, so plain text comparison is enough. On
  // 15 May, three months reach back to 15 February, and that day itself still passes.
  const since = (months: number) => {
    const first = dayjs().subtract(months, 'month').format('YYYY-MM-DD');
    return (date: string) => date >= first;
  };
  if (marketMode === MarketMode.threeMonths) return since(3);
  if (marketMode === MarketMode.oneYear) return since(12);
  if (marketMode !== MarketMode.custom) return () => true;
  // Both ends are included, and a missing end leaves that side open. A style without a market date
  // arrives here as '', so it passes only while no start date is given.
  return (date) => date >= (customMarketDate1 ?? '') && (!customMarketDate2 || date <= customMarketDate2);
}

/** The enabled styles that a shop has sold, by the pieces sold. */
export function hotGoods(query: Query, { set, origin }: Call) {
  const sold = sumGroups(salesLines(bookOf(set)).filter(isGoods), {
    where: { shopId: query.invid },
    by: ({ styleId }) => styleId,
    sum: ['num'],
  });
  const isInPeriod = marketFilter(query);
  const rows = [...sold]
    .map(([id, { num }]) => {
      // The price depends on the price type in the query, so it is worked out per request and put
      // over the stored record along with the summed pieces.
      const style = set.table(styles).get(id);
      return { ...style, num, price: stylePrice(set, style, query.stdpricetype) };
    })
    .filter((style) => style.delflag === '0' && Number(style.num) > 0 && isInPeriod(style.marketdate ?? ''))
    .filter(
      (style) => !query.stylename || matchesText(set, style, query.stylename, GoodsSearchLabel.styleName),
    )
    .map((style): HotGoodsRow => {
      const { id, name, code, num, price, special, fileid } = style;
      const urls = fileid ? fileid.split(',').map((fileId) => pictureUrl(origin, fileId)) : [];
      return {
        ...{ id, name, code, num, price, special, fileid },
        fileidSigned: urls.join(),
        colorDocs: JSON.stringify(colorDocsOf(style)),
      };
    });
  return listOf(rows, pagingOf(query), { order: (a, b) => Number(b.num) - Number(a.num) });
}
