import { type Merge, mergeFields, mergeRows } from '@client/base/util/ownChanges';
import { CalcType, type RulePart } from '@client/contract/commission';
import { firstPart, kindOf } from '@client/vek-commission/rules/ruleKind';

const tiersOf = ({ details = [] }: RulePart) =>
  details.filter(({ typeValue }) => !typeValue).map(({ rangeLow, rangeHigh }) => `${rangeLow}-${rangeHigh}`);

const shapeOf = (part: RulePart) => [...Object.values(kindOf(part)), ...tiersOf(part)].join();

const mergePart = mergeFields<RulePart>({
  details: mergeRows(({ typeValue, rangeLow }) => typeValue || rangeLow),
});

/** Merges the rows one by one, unless somebody has changed the kind of the rule or the bounds of its tiers. */
export const mergeRuleParts: Merge<RulePart[] | undefined> = (mine, loaded, stored) => {
  const [own, before, now] = [
    firstPart({ mains: mine }),
    firstPart({ mains: loaded }),
    firstPart({ mains: stored }),
  ];
  const isSameTable = shapeOf(own) === shapeOf(before) && shapeOf(now) === shapeOf(before);
  return isSameTable ? [mergePart(own, before, now)] : mine;
};

/** The fields of a part that a save sends. */
export const partToSend = (part: RulePart): RulePart => ({
  id: part.id,
  ruleid: part.ruleid,
  calculationMethod: part.calculationMethod,
  calculationRule: part.calculationRule,
  calculationType: part.calculationType,
  details: part.details?.map(({ typeName: _, ...row }) => row),
  ...(Number(part.calculationType) === CalcType.category && { notContainChild: part.notContainChild }),
});
