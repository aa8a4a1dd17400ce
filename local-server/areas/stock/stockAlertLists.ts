/*
 * Answers two requests about goods that are over or short in stock: a paged list with one row per
 * style, and the detail of a single style by colour and size. Both start from the same alerts,
 * narrowed to the shops that the user may see. The list groups them by style; the detail groups
 * them by colour and then by size. `num` and `held` are added up and sent as `lessnum` and
 * `invnum`.
 */
import { StockAlertType } from '@client/contract/messages';
import { type StockAlertRow, stockOps } from '@client/contract/stock';
import { skuNames } from '../../book/billRows';
import { isReportedFor } from '../../book/shopFilter';
import { answer, type Call } from '../../core/answer';
import { pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { styles } from '../../seed/goods';
import { stockAlerts } from '../goods/stockAlerts';
import { styleFields } from '../reports/reportRows';
import { stylePrice } from '../selectMats/stylePrice';

/** The alerts of the shops whose figures the user may see. */
function alertsFor(call: Call, type: unknown) {
  // Any value other than the `over` type counts as short, and so does a missing type.
  const side = String(type) === StockAlertType.over ? 'over' : 'short';
  return stockAlerts(call.set, side).filter(isReportedFor(call));
}

export const stockAlertAnswers = [
  answer(stockOps.alerts, (params, call) => {
    const groups = sumGroups(alertsFor(call, params.jsonParam?.stockAlertType), {
      by: ({ styleId }) => styleId,
      sum: ['num', 'held'],
    });
    const rows = [...groups].map(([id, { num, held }]): StockAlertRow => {
      // `code` and `name` are taken out because the row carries them under other names. The rest
      // is spread first, so the id and the sums win over fields of the same name.
      const { code, name, ...style } = styleFields(call, id);
      return { ...style, id, style_code: code, style_name: name, lessnum: num, invnum: held };
    });
    return pageOf(rows, pagingOf(params), {
      sums: ['lessnum', 'invnum'],
      // Compared as numbers, since as text "9" would rank above "10".
      order: (a, b) => Number(b.lessnum) - Number(a.lessnum),
    });
  }),

  answer(stockOps.alertDetail, ({ jsonParam: { stockAlertType, styleid } }, call) => {
    const { set } = call;
    const style = set.table(styles).get(String(styleid));
    const alerts = alertsFor(call, stockAlertType).filter(({ styleId }) => styleId === style.id);
    // Nothing is summed here: the groups only collect the rows of each colour, which are then
    // summed by size.
    const colors = sumGroups(alerts, { by: ({ colorId }) => colorId, sum: [] });
    const list = [...colors.values()].map(({ rows }) => {
      const sizes = sumGroups(rows, { by: ({ sizeId }) => sizeId, sum: ['num', 'held'] });
      return {
        colorid: skuNames(set, rows[0]).color,
        itemList: [...sizes.values()].map(({ rows: [first], num, held }) => ({
          sizeid: skuNames(set, first).size,
          lessnum: num,
          invnum: held,
        })),
      };
    });
    return {
      data: {
        goodsBaseInfo: {
          fileid: style.fileid,
          style_code: style.code,
          style_name: style.name,
          price: stylePrice(set, style, undefined),
        },
        list,
        sum: { lessnum: sumRows(alerts, 'num'), invnum: sumRows(alerts, 'held') },
      },
    };
  }),
];
