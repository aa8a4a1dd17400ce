import { groupBy } from '@client/base/util/groupBy';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { type LineRounding, roundLine } from '../money/priceLine';
import { type BillLine, getSKUKey, isOtherCharge, type StyleGroup, unitOf } from './billLine';
import { inOneUnit } from './units';

export const linesOf = (groups: readonly StyleGroup[]): BillLine[] =>
  groups.flatMap(({ details }) => details);

export const findGroup = (groups: readonly StyleGroup[], styleId: Id): StyleGroup | undefined =>
  groups.find((group) => sameId(group.mat_propdres_styleid, styleId));

export const newGroup = (first: BillLine, details: BillLine[] = [first]): StyleGroup => ({
  ...first,
  isExpand: true,
  details,
});

/** Shallow equality; an undefined field equals an absent one. */
export function sameFields(a: object, b: object): boolean {
  const covers = (one: object, other: object) =>
    Object.entries(one).every(([key, value]) => Object.is(value, Reflect.get(other, key)));
  return a === b || (covers(a, b) && covers(b, a));
}

const sameItems = <Item>(a: readonly Item[], b: readonly Item[]) =>
  a.length === b.length && a.every((item, index) => item === b[index]);

/** Like `map`, but every item, and the list itself, keeps its identity unless a field changed. */
export function mapKeeping<Item extends object>(items: Item[], change: (item: Item) => Item): Item[] {
  const changed = items.map((item) => {
    const next = change(item);
    return sameFields(next, item) ? item : next;
  });
  return sameItems(changed, items) ? items : changed;
}

/** A group shows the unit of its lines. */
const withUnitOfLines = (group: StyleGroup): StyleGroup => ({ ...group, ...unitOf(group.details[0] ?? {}) });

export const mapLines = (
  groups: StyleGroup[],
  change: (line: BillLine, group: StyleGroup) => BillLine,
): StyleGroup[] =>
  mapKeeping(groups, (group) => {
    const details = mapKeeping(group.details, (line) => change(line, group));
    return details === group.details ? group : withUnitOfLines({ ...group, details });
  });

/** The list with one group replaced. A group without lines is removed. */
export const replaceGroup = (
  groups: readonly StyleGroup[],
  old: StyleGroup,
  next: StyleGroup,
): StyleGroup[] =>
  next.details.length
    ? groups.map((group) => (group === old ? withUnitOfLines(next) : group))
    : groups.filter((group) => group !== old);

/** Puts lines of a bill under the groups that they were in. Those of a style get one unit. */
export function regroup(lines: readonly BillLine[], groups: readonly StyleGroup[]): StyleGroup[] {
  return [...groupBy(lines, (line) => String(line.mat_propdres_styleid))].map(([styleId, ofStyle]) => {
    const details = inOneUnit(ofStyle);
    const first = details[0]!;
    const { price, discount, realprice } = first;
    const group = findGroup(groups, styleId) ?? newGroup(first);
    return withUnitOfLines({ ...group, price, discount, realprice, details });
  });
}

/** Rounded copies of a style's lines, all in one unit. Unchanged lines of `known` are reused. */
export function settleLines(
  lines: readonly BillLine[],
  rounding: LineRounding,
  known: readonly BillLine[] = [],
): BillLine[] {
  const unused = groupBy(known, getSKUKey);
  return inOneUnit(lines).map((line) => {
    const settled = roundLine(line, rounding);
    const candidates = unused.get(getSKUKey(line)) ?? [];
    const index = candidates.findIndex((candidate) => sameFields(candidate, settled));
    return index < 0 ? settled : candidates.splice(index, 1)[0]!;
  });
}

/** Groups goods lines by style, in order of first appearance. Unchanged groups of `known` are reused. */
export function groupLines(
  lines: readonly BillLine[],
  rounding: LineRounding,
  known: readonly StyleGroup[] = [],
): StyleGroup[] {
  const styleOf = (line: BillLine) => String(line.mat_propdres_styleid);
  const knownByStyle = new Map(known.map((group) => [styleOf(group), group]));
  const goodsLines = lines.filter((line) => !isOtherCharge(line));
  return [...groupBy(goodsLines, styleOf)].map(([styleId, ofStyle]) => {
    const old = knownByStyle.get(styleId);
    const details = settleLines(ofStyle, rounding, old?.details);
    return old && sameItems(details, old.details) ? old : newGroup(details[0]!, details);
  });
}
