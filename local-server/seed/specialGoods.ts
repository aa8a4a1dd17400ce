/*
 * Seeds the kinds of extra charges and deductions that a bill can carry from a fixed list of rows.
 * An id is 901 plus the position in that list, so freight gets 901 and the points discount 906,
 * and a row inserted in between shifts the later ids. Only the points discount carries a ratio.
 */
import { POINTS_DISCOUNT, type SpecialGoods } from '@client/contract/specialGoods';
import { defineTable } from '../core/AccountSet';
import { openingTime } from '../core/times';
import type { Wording } from '../core/wording';

const kinds: [code: string, name: Wording, negative: string, delflag: string][] = [
  ['freight', ['运费', 'Freight'], '0', '0'],
  ['packing', ['包装费', 'Packing'], '0', '0'],
  ['rounding', ['抹零', 'Rounding off'], '1', '0'],
  ['rebate', ['返利', 'Rebate'], '1', '0'],
  ['alteration', ['修改费', 'Alteration'], '0', '1'],
  [POINTS_DISCOUNT, ['积分抵扣', 'Points discount'], '1', '0'],
];

/** Kinds of other charges. Their ids are apart from those of styles, since both are a line's style id. */
export const specialGoods = defineTable<Omit<SpecialGoods, 'negativeVal'>>('specialGoods', (set) =>
  kinds.map(([code, name, negative, delflag], index) => ({
    id: String(901 + index),
    code,
    name: set.say(name),
    negative,
    delflag,
    optime: openingTime,
    ...(code === POINTS_DISCOUNT && { ratio: '0.01' }),
  })),
);
