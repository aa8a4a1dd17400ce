import {
  type AdjustmentRecord,
  AdjustType,
  goodsOps,
  PriceId,
  type StyleAdjustment,
} from '@client/contract/goods';
import { permissionMap } from '@client/contract/permissions';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { priceTypes } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { staff } from '../../seed/organisation';
import { stylePrice } from '../selectMats/stylePrice';
import { stylesOf } from './cloudBill';

const adjustments = defineTable<AdjustmentRecord>('goodsAdjustments', () => []);

/** The fields of a style that change with one of its prices. */
export function priceChange(style: Style, priceType: string, price: string): Partial<Style> {
  if (priceType === PriceId.purchase) return { purprice: price };
  const field = `stdprice${priceType}`;
  if (Number(priceType) < 10) return { [field]: price };
  const extras: object[] = JSON.parse(style.extPrices || '[]');
  return { extPrices: JSON.stringify([...extras.filter((entry) => !(field in entry)), { [field]: price }]) };
}

function adjustDiscount(set: AccountSet, chosen: Style[], discount: string): AdjustmentRecord['details'] {
  if (!(Number(discount) > 0 && Number(discount) <= 1)) {
    throw new Refusal(['折扣须大于0且不超过1', 'The discount must be above 0 and at most 1.']);
  }
  return chosen.map(({ id, code, discount: before }) => {
    set.table(styles).change(id, { discount });
    return { styleid: id, code, before, after: discount };
  });
}

type Prices = Extract<StyleAdjustment, { prices: unknown }>['prices'];

function adjustPrices(set: AccountSet, chosen: Style[], prices: Prices): AdjustmentRecord['details'] {
  const known = [
    PriceId.purchase,
    ...set
      .table(priceTypes)
      .all()
      .map(({ sid }) => sid),
  ];
  const isValid = ({ priceType, price }: Prices[number]) =>
    known.includes(String(priceType)) && /^\d+(\.\d+)?$/.test(price);
  if (!prices.length || !prices.every(isValid)) throw new Refusal(['价格不正确', 'A price is not valid.']);
  return chosen.flatMap(({ id, code }) =>
    prices.map(({ priceType, price }) => {
      const style = set.table(styles).get(id);
      set.table(styles).change(id, priceChange(style, String(priceType), price));
      const before = stylePrice(set, style, priceType);
      return { styleid: id, code, priceType: String(priceType), before, after: price };
    }),
  );
}

export const adjustmentAnswers = [
  answer(goodsOps.adjust, ({ jsonparam: change }, call) => {
    const { set, session } = call;
    requireRight(call, permissionMap.goodsManage.edit);
    if (!('styleids' in change)) {
      throw new Refusal(['本地服务不支持按规则调价', 'The local service does not apply price rules.']);
    }
    const chosen = stylesOf(set, change.styleids);
    const details =
      change.adjustType === AdjustType.discount
        ? adjustDiscount(set, chosen, change.discount)
        : adjustPrices(set, chosen, change.prices);
    const opname = nameOf(set, staff, session.login.staffId);
    set.table(adjustments).add({ adjustType: change.adjustType, optime: '', opname, details });
    return {};
  }),

  answer(goodsOps.adjustments, (params, { set }) => listOf(set.table(adjustments).all().reverse(), params)),
];
