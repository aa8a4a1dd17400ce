import { bookOf } from '../../book/bookOf';
import { shopFilter } from '../../book/shopFilter';
import { salesLines, type TradeLine } from '../../book/tradeLines';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { containsText, matchingRows } from '../../core/selectRows';
import { type Style, styles } from '../../seed/goods';
import { partners } from '../../seed/partners';

/** The names under which the pages send the filters of lines. */
const FIELDS = {
  shopid: 'shopId',
  shopids: 'shopId',
  invid: 'shopId',
  dwid: 'partnerId',
  dwId: 'partnerId',
  clientid: 'partnerId',
  deliver: 'staffId',
  deliverId: 'staffId',
  styleid: 'styleId',
} as const;

/** What pages pass on to the service although it filters nothing. */
const PAGE_STATE = ['isFromStatistics', 'tabMode', 'tabHidden', 'shopName', 'staffName'];

/**
 * The sales lines that a report sums up: those of the shops that the user may see, and that pass the request's
 * filters. `ignores` names the parameters that filter the report's rows instead.
 */
export function reportedSales(
  call: Call,
  params: object,
  ignores: readonly string[] = [],
  isSeen = shopFilter(call),
): TradeLine[] {
  const { set } = call;
  const styleOf = ({ styleId }: TradeLine): Partial<Style> => set.table(styles).find(styleId) ?? {};
  const byStyle = (field: keyof Style) => (line: TradeLine, ids: string) =>
    ids.split(',').includes(String(styleOf(line)[field]));
  const lines = salesLines(bookOf(set)).filter(({ shopId }) => isSeen(shopId));
  return matchingRows(lines, params, {
    fields: FIELDS,
    filters: {
      styledwid: byStyle('dwid'),
      providerId: byStyle('dwid'),
      styleclassid: byStyle('classid'),
      brandid: byStyle('brandid'),
      brandId: byStyle('brandid'),
      dwTypeId: ({ partnerId }, id) => set.table(partners).find(partnerId)?.typeid === id,
      season: byStyle('season'),
      returnFlag: ({ backNum }, flag) => Number(backNum) > 0 === (flag === '1'),
      marketdate1: (line, day) => (styleOf(line).marketdate ?? '') >= day,
      marketdate2: (line, day) => (styleOf(line).marketdate ?? '9') <= day,
      dwname: (line, text) => containsText(nameOf(set, partners, line.partnerId), text),
      stylename: (line, text) => {
        const { code = '', name = '' } = styleOf(line);
        return containsText(code, text) || containsText(name, text);
      },
      providerName: (line, text) => containsText(nameOf(set, partners, styleOf(line).dwid), text),
    },
    ignores: [...PAGE_STATE, ...ignores],
  });
}
