import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { baseQuantity, lineAmount } from '../money/lineAmount';
import { type BillLine, getSKUKey, isOwedLine, type StyleGroup, unitOf } from './billLine';
import { findGroup, newGroup, replaceGroup } from './groups';
import { inBaseUnit, inOneUnit } from './units';

const owedKey = (line: BillLine) => `${getSKUKey(line)}_${line.billid}`;

const owedByKey = (lines: readonly BillLine[]) =>
  new Map(lines.filter(isOwedLine).map((line) => [owedKey(line), line]));

const piecesOf = (line: BillLine | undefined) => (line ? baseQuantity(line) : 0);

/**
 * What the lines change of earlier bills' owed goods, in pieces. What the `stored` bill has changed already is no part of
 * it: the service has taken it off what is owed.
 */
export function owedChanges(lines: readonly BillLine[], stored: readonly BillLine[]): BillLine[] {
  const now = owedByKey(lines);
  const before = owedByKey(stored);
  return [...new Map([...before, ...now])].flatMap(([key, line]) => {
    const num = decimalMath.minus(piecesOf(now.get(key)), piecesOf(before.get(key)));
    return num ? { ...inBaseUnit(line), num } : [];
  });
}

/** Takes the changes of the owed-goods editor, which start from the `stored` bill. Its other lines leave the bill. */
export function mergeOwedLines(
  groups: readonly StyleGroup[],
  owed: readonly BillLine[],
  amountDigits: string,
  stored: readonly BillLine[] = [],
): StyleGroup[] {
  const before = owedByKey(stored);
  const keys = new Set([...before.keys(), ...owed.map(owedKey)]);
  let result = withoutLines(groups, (line) => Boolean(line.__fromOweEdit) && !keys.has(owedKey(line)));

  const withAmount = (line: BillLine) => ({ ...line, total: lineAmount(line, amountDigits) });
  for (const given of owed) {
    const key = owedKey(given);
    const num = decimalMath.plus(numberOf(given.num), piecesOf(before.get(key)));
    const line = withAmount({ ...given, num, key, __fromOweEdit: true });
    const group = findGroup(result, given.mat_propdres_styleid);
    const held = group?.details.find((candidate) => owedKey(candidate) === key);
    if (!held && !num) continue;
    if (!group) {
      result.push(newGroup(line));
      continue;
    }
    const changed = held && withAmount({ ...held, ...unitOf(line), num });
    const details = held
      ? group.details.flatMap((other) => (other !== held ? other : num && changed ? changed : []))
      : [...group.details, line];
    result = replaceGroup(result, group, { ...group, details: inOneUnit(details) });
  }
  return result;
}

function withoutLines(groups: readonly StyleGroup[], isLeftOut: (line: BillLine) => boolean): StyleGroup[] {
  return groups
    .map((group) => {
      const details = group.details.filter((line) => !isLeftOut(line));
      return details.length === group.details.length ? group : { ...group, details };
    })
    .filter(({ details }) => details.length);
}

/** The groups without the owed goods of earlier bills. */
export const withoutOwedLines = (groups: readonly StyleGroup[]) => withoutLines(groups, isOwedLine);
