/*
 * Reads the codes of a rule's first part and turns them into names.
 */
import { sameId } from '@client/base/util/sameId';
import { CalcMethod, RuleFlag, type RulePart, type RuleRecord } from '@client/contract/commission';
import type { DictEntry, Id } from '@client/contract/session';
import { commissionStore } from '../commissionStore';

/** The codes of a rule's calculation method, type and rule. */
export interface RuleKind {
  method?: Id;
  /**
   * It is named only under the sales method, but the schema getter looks at it under any method.
   */
  type?: Id;
  rule?: Id;
}

/**
 * Accepts a missing rule and returns an empty part, so callers can read fields without a check.
 */
export const firstPart = (rule?: Partial<RuleRecord> | null): RulePart => rule?.mains?.[0] ?? {};

/**
 * A missing flag counts as enabled, and a flag in text form is compared as a number.
 */
export const isRuleEnabled = ({ flag }: Partial<RuleRecord>) =>
  Number(flag ?? RuleFlag.enabled) === RuleFlag.enabled;

export const kindOf = (part: RulePart): RuleKind => ({
  method: part.calculationMethod,
  type: part.calculationType,
  rule: part.calculationRule,
});

/**
 * An entry's `sid` goes before its `id`. Without a dictionary the result is undefined.
 */
const nameIn = (entries: DictEntry[] = [], code?: Id) =>
  entries.find(({ sid, id }) => sameId(sid ?? id, code))?.name;

/** The names of a part's codes. Those that the part lacks come from the commission store. */
export function kindNames(part: RulePart): Partial<Record<keyof RuleKind, string>> {
  const dic = commissionStore.commisssionDic;
  const hasType = Number(part.calculationMethod) === CalcMethod.sales;
  return {
    method: part.calculationMethodName ?? nameIn(dic?.dict_perfCalcMethod, part.calculationMethod),
    rule: part.calculationRuleName ?? nameIn(dic?.dict_perfCalcRuleNew, part.calculationRule),
    type: hasType
      ? (part.calculationTypeName ?? nameIn(dic?.dict_perfCalcType, part.calculationType))
      : undefined,
  };
}

/**
 * Missing names leave no empty arrow: a method A and a rule B without a type give "A->B".
 */
export function describeKind(part: RulePart): string {
  const { method, rule, type } = kindNames(part);
  return [method, rule, type].filter(Boolean).join('->');
}
