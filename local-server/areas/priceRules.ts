/*
 * Keeps the price rules of each provider and lays them over the account set's price types.
 * `rulesOf` is the common way to read them, and `save` stores the list that a request sends.
 */
import { PriceId } from '@client/contract/goods';
import { type ProviderPriceRule, priceRuleOps } from '@client/contract/priceRules';
import { PartnerKind } from '@client/contract/values';
import { type AccountSet, defineTable } from '../core/AccountSet';
import { answer } from '../core/answer';
import { requireRight } from '../core/rights';
import { priceTypes } from '../seed/dictionaries';
import { partners } from '../seed/partners';

/** By provider id. The first provider has rules of its own. */
export const providerPriceRules = defineTable<{ id: string; rules: ProviderPriceRule[] }>(
  'providerPriceRules',
  (set) =>
    set
      .table(partners)
      .all()
      .filter(({ dwxzcode }) => dwxzcode === PartnerKind.provider)
      .slice(0, 1)
      .map(({ id }) => ({
        id,
        rules: [
          { priceTypeSid: '1', priceValueField: PriceId.purchase, rate: '3', additional: '0', mantissa: '9' },
          {
            priceTypeSid: '2',
            priceValueField: PriceId.purchase,
            rate: '1.6',
            additional: '5',
            mantissa: '',
          },
        ],
      })),
);

/**
 * A provider without a row gets an empty list, so callers need no check of their own.
 */
const rulesOf = (set: AccountSet, dwid: string) => set.table(providerPriceRules).find(dwid)?.rules ?? [];

/**
 * The order of the keys in `config` matters. A rule may replace the `priceValueField` of its type,
 * but `priceTypeSid` comes after the spread and stays the type's own string. A type without a rule
 * gets just its defaults, since spreading undefined adds nothing.
 */
export const priceRuleAnswers = [
  answer(priceRuleOps.ofProvider, ({ jsonparam }, { set }) => ({ dataList: rulesOf(set, jsonparam.dwid) })),

  answer(priceRuleOps.config, ({ jsonparam }, { set }) => ({
    dataList: set
      .table(priceTypes)
      .all()
      .filter(({ delflag }) => delflag === '1')
      .map(({ sid, name, priceValueField, rate, additional }) => ({
        priceValueField,
        ...rulesOf(set, jsonparam.dwid).find(({ priceTypeSid }) => String(priceTypeSid) === sid),
        priceTypeSid: sid,
        priceTypeName: name,
        defaultRate: rate,
        defaultAdditional: additional,
      })),
  })),

  answer(priceRuleOps.save, ({ jsonparam: { dwid, rules } }, call) => {
    // Comes first, so that a refused caller changes nothing.
    requireRight(call);
    call.set.table(providerPriceRules).add({ id: call.set.table(partners).get(dwid).id, rules });
    return {};
  }),
];
