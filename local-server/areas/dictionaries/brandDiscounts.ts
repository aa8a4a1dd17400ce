/*
 * Lists, loads and saves discount rules per brand, with at most one rule for each brand on saving.
 * A rule stores only the brand's `sid`; `withBrand` adds the name on reading.
 */
import { type BrandDiscountRow, goodsBaseDataOps } from '@client/contract/goodsBaseData';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { storedFields } from '../../core/recordAnswers';
import { requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { brandDiscounts, brands } from '../../seed/dictionaries';

/**
 * The name is added before `listOf` runs, since the list is searched by it.
 */
const withBrand = (set: AccountSet, rule: BrandDiscountRow) => ({
  ...rule,
  brand: set.table(brands).get(String(rule.brandsid)).name,
});

export const brandDiscountAnswers = [
  answer(goodsBaseDataOps.brandDiscounts, (params, { set }) =>
    listOf(
      set
        .table(brandDiscounts)
        .all()
        .map((rule) => withBrand(set, rule)),
      params,
      { search: { name: ['brand'] } },
    ),
  ),
  answer(goodsBaseDataOps.loadBrandDiscount, ({ pk }, { set }) =>
    withBrand(set, set.table(brandDiscounts).get(pk)),
  ),
  answer(goodsBaseDataOps.saveBrandDiscount, ({ pk, jsonparam }, call) => {
    requireRight(call);
    const rules = call.set.table(brandDiscounts);
    const brandsid = call.set.table(brands).get(String(jsonparam.brandsid)).sid;
    // Excluding `pk` lets a rule be saved again with its own brand; a new rule has no `pk` and is
    // compared with all of them.
    if (rules.all().some((rule) => rule.brandsid === brandsid && rule.id !== pk)) {
      throw new Refusal(['该品牌已有折扣规则', 'This brand already has a discount rule']);
    }
    // The `sid` taken from the brand's row comes last, so it replaces the value that was sent.
    const fields = { ...storedFields(jsonparam), brandsid };
    const { id } = pk
      ? rules.change(pk, fields)
      : rules.add({ ...fields, epid: call.set.profile.epid, optime: '' });
    return { val: id, pk: id };
  }),
];
