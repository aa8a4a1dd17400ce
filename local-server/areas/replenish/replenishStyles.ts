/*
 * Answers the queries about what to replenish: a page of styles, the totals per provider and the
 * SKUs of one style. The first two both start from `styleRows`, which joins each style to its
 * figures and applies the filter, so they agree on which styles match. The SKU answer asks
 * `replenishFigures` for figures by SKU instead and adds what the cart holds of each.
 */
import {
  type ReplenishFilter,
  ReplenishSort,
  type ReplenishStyle,
  replenishOps,
} from '@client/contract/replenish';
import { idsOf, skuKey } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { skusOf } from '../../book/findSku';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { containsText, matchingRows, pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { cartLines } from './replenishCart';
import { replenishFigures } from './replenishFigures';

/**
 * The `Record` type makes the compiler ask for a field here as soon as `ReplenishSort` gets
 * another member.
 */
const sortFields: Record<ReplenishSort, keyof ReplenishStyle> = {
  [ReplenishSort.availableStock]: 'availableInvNum',
  [ReplenishSort.owed]: 'oweNum',
  [ReplenishSort.stock]: 'invNum',
  [ReplenishSort.sold]: 'salesNum',
  [ReplenishSort.marketDate]: 'marketDate',
};

/**
 * The filter is used twice: `replenishFigures` takes the shops and the period from it, and
 * `matchingRows` the rest. That is why the keys already used stand under `ignores`.
 */
function styleRows(call: Call, filter: Partial<ReplenishFilter> = {}): ReplenishStyle[] {
  const { set, origin } = call;
  const figuresOf = replenishFigures(call, filter, 'style');
  const rows = set
    .table(styles)
    .all()
    .filter(({ delflag }) => delflag === '0')
    .map((style) => ({
      ...figuresOf(style.id),
      styleId: style.id,
      styleCode: style.code,
      styleName: style.name,
      styleFileId: style.fileid,
      fileUrl: firstPictureUrl(origin, style.fileid),
      dwId: style.dwid,
      marketDate: style.marketdate ?? '',
    }));
  return matchingRows(
    rows,
    { jsonParam: filter },
    {
      fields: { dwIds: 'dwId' },
      filters: {
        // '0' lets every style through, '1' keeps those with something owed, and another value
        // those with nothing owed. `>` binds tighter than `===`, so the comparison with the flag
        // comes last.
        owingGoodsFlag: ({ oweNum }, flag) => flag === '0' || Number(oweNum) > 0 === (flag === '1'),
        // Stock that is just enough counts as out of stock: 5 in stock and 5 owed leave 0.
        outOfStockFlag: ({ availableInvNum }, flag) => flag === '0' || Number(availableInvNum) <= 0,
        styleLikeName: ({ styleCode, styleName }, text) =>
          containsText(styleCode, text) || containsText(styleName, text),
      },
      ignores: ['invId', 'stockInvIds', 'prodate1', 'prodate2', 'sortType', 'sortOrder'],
    },
  );
}

export const replenishStyleAnswers = [
  answer(replenishOps.styles, (params, call) => {
    const { sortType = ReplenishSort.availableStock, sortOrder = 0 } = params.jsonParam ?? {};
    const sort = { orderBy: sortFields[sortType], orderByDesc: sortOrder };
    const { data } = pageOf(styleRows(call, params.jsonParam), { ...pagingOf(params), ...sort });
    const cart = cartLines(call);
    // These cover the whole cart, whatever the filter or page. Lines of 5 and -2 give 5 and -2
    // here, not 3.
    const sum = {
      purePreNum: sumRows(cart, 'num', ({ num }) => Number(num) > 0),
      pureBackPreNum: sumRows(cart, 'num', ({ num }) => Number(num) < 0),
    };
    return { data: { ...data, sum } };
  }),
  answer(replenishOps.providers, ({ jsonParam }, call) => {
    // No paging here, so the totals cover all matching styles.
    const byProvider = sumGroups(styleRows(call, jsonParam), {
      where: ({ dwId }) => Number(dwId) > 0,
      by: ({ dwId }) => dwId,
      sum: ['oweNum', 'availableInvNum'],
    });
    const rows = [...byProvider].map(([dwId, { oweNum, availableInvNum }]) => ({
      dwId,
      dwxxName: nameOf(call.set, partners, dwId),
      oweNum,
      availableInvNum,
    }));
    return { data: { rows } };
  }),
  answer(replenishOps.skus, ({ jsonParam: { styleId, ...shops } }, call) => {
    const figuresOf = replenishFigures(call, shops, 'sku');
    // A `matId` on two cart lines would keep only the later number.
    const inCart = new Map(cartLines(call).map(({ matId, num }) => [matId, num]));
    const rows = skusOf(call.set, String(styleId)).map(({ id, ...ids }) => {
      const sku = idsOf(ids);
      const { color, size } = skuNames(call.set, sku);
      return {
        ...figuresOf(skuKey(sku)),
        matId: id,
        colorName: color,
        sizeName: size,
        purePreNum: inCart.get(id) ?? '0',
      };
    });
    return { data: { rows } };
  }),
];
