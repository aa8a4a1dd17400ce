import { byApiKey, type DateFilter, type PageOrder, type PageResult, type ServerResult } from './operation';
import type { DictEntry, Id } from './session';

/** The web application's page with one person's commission. */
export const COMMISSION_DETAIL_ROUTE = '/staff-commission/detail';

/** What tiers measure. Only `sales` has types; the other methods always have tiers. */
export enum CalcMethod {
  sales = 1,
  pieces = 2,
  profit = 3,
}

/** The unit of a row's `percent`. */
export enum CalcRule {
  percentage = 1,
  perPiece = 2,
}

/** What the rows of a rule stand for. */
export enum CalcType {
  tiers = 1,
  period = 2,
  category = 3,
  brand = 4,
  specialOffer = 5,
  provider = 6,
}

export enum RuleFlag {
  enabled = 0,
  stopped = 1,
}

/** Who is ranked ("ruleType"). */
export enum RankingKind {
  staff = 1,
  designer = 2,
}

/** `typeValue` of the row for special offers. Any other value stands for the other goods. */
export const SPECIAL_OFFER = '1';

type Figure = string | number;

/** A tier or an item of a rule. */
export interface RuleRow {
  id?: Id;
  mainid?: Id;
  rangeLow?: Figure;
  rangeHigh?: Figure;
  percent: Figure;
  /** A category code, a provider id, a brand `sid`, `SPECIAL_OFFER`, or a period's two days joined by "_". */
  typeValue?: Id;
  /** Only in responses. */
  typeName?: string;
}

/** How a rule calculates. The three names are only in responses. */
export interface RulePart {
  id?: Id;
  ruleid?: Id;
  calculationMethod?: Id;
  calculationMethodName?: string;
  calculationRule?: Id;
  calculationRuleName?: string;
  calculationType?: Id;
  calculationTypeName?: string;
  /** Only for categories. 1: goods of subcategories do not count. */
  notContainChild?: Id;
  details?: RuleRow[];
}

export interface RuleRecord {
  id?: Id;
  name: string;
  /** A `RuleFlag`. */
  flag?: Id;
  /** Only the first part is used. */
  mains?: RulePart[];
}

export interface CommissionFigures {
  actualSalesNum: Figure;
  actualSalesSum: Figure;
  collectionMoney: Figure;
  actualDeliverSum: Figure;
  /** The commission. */
  performance: Figure;
}

/** A row of the staff ranking has `deliver` and its name, a row of the designer ranking `designerId` and its name. */
export interface RankingRow extends CommissionFigures {
  rank: Figure;
  deliver?: Id;
  deliverName?: string;
  designerId?: Id;
  designerName?: string;
}

/** Without `shopid` all shops count, and without `ruleType` the staff is meant. */
export interface CommissionScope extends DateFilter {
  shopid?: Id;
  ruleType?: RankingKind;
}

export interface RankingParams extends CommissionScope, PageOrder {
  roleId?: Id;
  isNew: 1;
}

/** What one row of the rule earned: `percent` applied to `base`. */
export interface EarnedRow extends RuleRow {
  base: Figure;
  performance: Figure;
}

export interface ShopCommission extends CommissionFigures {
  shopId: Id;
  shopName: string;
  /** The rule that was applied, without the names of its codes. Absent if no rule is enabled. */
  rule?: RuleRecord;
  details: EarnedRow[];
}

export interface CommissionDetailRecord extends Partial<CommissionFigures> {
  deliverName?: string;
  deliverCode?: string;
  deliverRole?: string;
  shopDetails?: ShopCommission[];
}

/** The names of the codes in a staff member's rules. */
export type PersonalBaseData = Partial<
  Record<'dict_perfCalcMethod' | 'dict_perfCalcRuleNew' | 'dict_perfCalcType', DictEntry[]>
>;

type DetailParams = CommissionScope & { id: Id };

/** The form of a rule sends them back. */
const ruleNumbers = {
  calculationMethod: 1,
  calculationRule: 1,
  calculationType: 1,
  notContainChild: 1,
  percent: 1,
  rangeLow: 1,
  rangeHigh: 1,
} as const;

export const commissionOps = {
  ranking: byApiKey<RankingParams, PageResult<RankingRow, Partial<CommissionFigures>>>('qv-perf-findPerfs'),
  /** As `detail`, without `shopDetails`. */
  totals: byApiKey<Partial<DetailParams>, ServerResult<CommissionDetailRecord>>('qv-perf-getPerfInfo'),
  detail: byApiKey<DetailParams, ServerResult<CommissionDetailRecord>>('qv-perf-getPerfInfoNew'),
  personalBaseData: byApiKey<{ staffid: Id }, ServerResult<PersonalBaseData>>(
    'qv-vek-perf-getPersonalBaseData',
  ),

  rules: byApiKey<PageOrder, PageResult<RuleRecord>>('qv-perf-rule-findPerfRules', { numbers: ruleNumbers }),
  rule: byApiKey<{ id: Id }, ServerResult<RuleRecord>>('qv-perf-rule-getPerfRuleInfo', {
    numbers: ruleNumbers,
  }),
  /** The enabled rule. Without one the response has no `data`. */
  currentRule: byApiKey<object, ServerResult<RuleRecord>>('qv-perf-getUnDeletePerfRuleInfo', {
    numbers: ruleNumbers,
  }),
  saveRule: byApiKey<RuleRecord & { operateBy?: Id }, ServerResult<{ id: Id }>>(
    'qv-perf-rule-saveOrUpdatePerfRule',
  ),
  stopRule: byApiKey<{ id: Id }>('qv-perf-rule-deletePerfRule'),
  enableRule: byApiKey<{ id: Id }>('qv-perf-rule-undeletePerfRule'),
  /** Removes the rule for good. */
  cancelRule: byApiKey<{ id: Id }>('qv-perf-rule-cancelPerfRule'),
};
