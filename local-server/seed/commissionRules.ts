/*
 * Seeds two commission rules, one enabled and one stopped. Both pay a percentage of sales, and
 * `calculationType` goes with the fields of their detail rows: a range of sales for tiers, a
 * `typeValue` for special offers.
 */
import {
  CalcMethod,
  CalcRule,
  CalcType,
  RuleFlag,
  type RulePart,
  type RuleRow,
  SPECIAL_OFFER,
} from '@client/contract/commission';
import { defineTable } from '../core/AccountSet';

export interface StoredRule {
  id: string;
  name: string;
  flag: RuleFlag;
  /** Without the ids, which follow from the rule's id. */
  part: RulePart & { details: RuleRow[] };
}

const percentOfSales = { calculationMethod: CalcMethod.sales, calculationRule: CalcRule.percentage };

/**
 * Each tier starts at the figure where the one before ends, so moving a bound means changing two
 * rows.
 */
export const commissionRules = defineTable<StoredRule>('commissionRules', (set) => [
  {
    id: '1',
    name: set.say(['销售额阶梯提成', 'Sales tiers']),
    flag: RuleFlag.enabled,
    part: {
      ...percentOfSales,
      calculationType: CalcType.tiers,
      details: [
        { rangeLow: 0, rangeHigh: 20_000, percent: 1 },
        { rangeLow: 20_000, rangeHigh: 100_000, percent: 1.5 },
        { rangeLow: 100_000, rangeHigh: 1_000_000, percent: 2 },
      ],
    },
  },
  {
    id: '2',
    name: set.say(['清仓季提成', 'Clearance season']),
    flag: RuleFlag.stopped,
    part: {
      ...percentOfSales,
      calculationType: CalcType.specialOffer,
      details: [
        { typeValue: SPECIAL_OFFER, percent: 3 },
        { typeValue: '0', percent: 1 },
      ],
    },
  },
]);
