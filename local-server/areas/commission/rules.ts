/*
 * Lists, saves, enables, stops and removes the commission rules of an account set, and turns
 * stored rules into the records that the client reads. A stored rule has a single part with its
 * lines; the answers wrap it as the only entry of `mains` and add names looked up in the
 * dictionaries. Changes get their table from `rulesToChange`, which checks the right first.
 * `setFlag` stops the former rule when another is enabled, so `enabledRule` can take the first
 * enabled one it finds.
 */
import {
  CalcType,
  commissionOps,
  RuleFlag,
  type RulePart,
  type RuleRecord,
  type RuleRow,
} from '@client/contract/commission';
import { permissionMap } from '@client/contract/permissions';
import type { DictEntry, Id } from '@client/contract/session';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { commissionRules, type StoredRule } from '../../seed/commissionRules';
import { brands, goodsClasses } from '../../seed/dictionaries';
import { partners } from '../../seed/partners';
import { commissionDictionaries } from '../../seed/userData';

/**
 * Undefined when no rule is enabled, which callers have to allow for.
 */
export const enabledRule = (set: AccountSet): StoredRule | undefined =>
  set
    .table(commissionRules)
    .all()
    .find(({ flag }) => flag === RuleFlag.enabled);

/**
 * The kind of item decides which table the value points into. `Number` lets the type arrive as
 * text or as a number; a missing type becomes NaN and ends in the default, without a name.
 */
function itemName(set: AccountSet, type: Id | undefined, value: string): string | undefined {
  switch (Number(type)) {
    case CalcType.category:
      return set.table(goodsClasses).find(value)?.name;
    case CalcType.brand:
      // Brands are matched by `sid`, while the other two kinds are looked up by id.
      return set
        .table(brands)
        .all()
        .find(({ sid }) => sid === value)?.name;
    case CalcType.provider:
      return set.table(partners).find(value)?.name;
    default:
      return undefined;
  }
}

/** The rule's rows with their ids and the names of their items. */
export const rowsOfRule = (set: AccountSet, { id, part }: StoredRule): RuleRow[] =>
  part.details.map((row, index) => ({
    ...row,
    id: `${id}-${index + 1}`,
    mainid: id,
    typeName: itemName(set, part.calculationType, String(row.typeValue)),
  }));

export function ruleRecord(set: AccountSet, rule: StoredRule, names: RulePart = {}): RuleRecord {
  const { id, name, flag, part } = rule;
  // The rule's id serves as the id of its part too, and `names` is spread after the part so that
  // looked-up names win over stored ones.
  return { id, name, flag, mains: [{ ...part, ...names, id, ruleid: id, details: rowsOfRule(set, rule) }] };
}

function namedRecord(set: AccountSet, rule: StoredRule): RuleRecord {
  const dictionaries = commissionDictionaries(set);
  // Dictionary entries carry their code as text, so a numeric code is converted before it is
  // compared.
  const nameIn = (entries: DictEntry[], code?: Id) => entries.find(({ sid }) => sid === String(code))?.name;
  return ruleRecord(set, rule, {
    calculationMethodName: nameIn(dictionaries.dict_perfCalcMethod, rule.part.calculationMethod),
    calculationRuleName: nameIn(dictionaries.dict_perfCalcRuleNew, rule.part.calculationRule),
    calculationTypeName: nameIn(dictionaries.dict_perfCalcType, rule.part.calculationType),
  });
}

/**
 * Only the fields named here reach the table; names and ids that the client sends back with a part
 * are dropped, since they are derived again on reading.
 */
function checkedPart(part: RulePart = {}): StoredRule['part'] {
  const { calculationMethod, calculationRule, calculationType, notContainChild, details = [] } = part;
  if (!calculationMethod || !calculationRule || !details.length) {
    throw new Refusal(['请设置规则类型和明细', 'A rule needs a type and at least one line.']);
  }
  const rows = details.map(({ rangeLow, rangeHigh, percent, typeValue }) => {
    // A missing limit counts as 0, but a missing rate becomes the text `undefined` and is refused.
    // `5` and `2.50` pass; `-1`, `.5` and an empty text do not.
    if (![percent, rangeLow ?? 0, rangeHigh ?? 0].every((figure) => /^\d+(\.\d+)?$/.test(String(figure)))) {
      throw new Refusal(['提成和区间须为不小于0的数字', 'Rates and limits must be numbers of 0 or more.']);
    }
    return { rangeLow, rangeHigh, percent, typeValue };
  });
  return { calculationMethod, calculationRule, calculationType, notContainChild, details: rows };
}

function rulesToChange(call: Call) {
  requireRight(call, permissionMap.basicMessage.staff.edit);
  return call.set.table(commissionRules);
}

/** Enabling a rule stops the one that was enabled. */
function setFlag(call: Call, id: Id, flag: RuleFlag) {
  const table = rulesToChange(call);
  // Read before the change, because afterwards two rules may be enabled and the search could
  // return the new one.
  const former = enabledRule(call.set);
  const rule = table.change(String(id), { flag });
  // Without the comparison of ids, enabling a rule that is already enabled would stop it.
  if (flag === RuleFlag.enabled && former && former.id !== rule.id)
    table.change(former.id, { flag: RuleFlag.stopped });
  return {};
}

export const ruleAnswers = [
  answer(commissionOps.rules, (params, { set }) => {
    const newestFirst = set.table(commissionRules).all().reverse();
    return pageOf(
      newestFirst.map((rule) => namedRecord(set, rule)),
      params,
    );
  }),
  answer(commissionOps.rule, ({ id }, { set }) => ({
    data: namedRecord(set, set.table(commissionRules).get(String(id))),
  })),
  answer(commissionOps.currentRule, (_, { set }) => {
    const rule = enabledRule(set);
    return { data: rule && namedRecord(set, rule) };
  }),
  answer(commissionOps.saveRule, ({ id, name, flag, mains }, call) => {
    const table = rulesToChange(call);
    if (!name?.trim()) throw new Refusal(['请输入规则名称', 'A rule needs a name.']);
    // Each save stores the rule as stopped, even one that was enabled, and leaves enabling to
    // `setFlag` so that the former rule is stopped as well.
    const fields = { name: name.trim(), part: checkedPart(mains?.[0]), flag: RuleFlag.stopped };
    const saved = id ? table.change(String(id), fields) : table.add(fields);
    // A flag that is 0, empty or not sent enables the rule; 1 leaves it stopped.
    if (!Number(flag)) setFlag(call, saved.id, RuleFlag.enabled);
    return { data: { id: saved.id } };
  }),
  answer(commissionOps.stopRule, ({ id }, call) => setFlag(call, id, RuleFlag.stopped)),
  answer(commissionOps.enableRule, ({ id }, call) => setFlag(call, id, RuleFlag.enabled)),
  answer(commissionOps.cancelRule, ({ id }, call) => {
    const table = rulesToChange(call);
    table.remove(table.get(String(id)).id);
    return {};
  }),
];
