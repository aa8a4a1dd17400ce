import { lineAmount } from '../money/lineAmount';
import { round } from '../money/rounding';
import { type BillLine, getSKUKey, type StyleGroup, unitOf } from './billLine';
import { findGroup, newGroup, replaceGroup } from './groups';
import { inOneUnit } from './units';

const owedKey = (line: BillLine) => `${getSKUKey(line)}_${line.billid}`;

/** Takes the lines that the user kept in the owed-goods editor; its other lines leave the bill. */
export function mergeOwedLines(
  groups: readonly StyleGroup[],
  owed: readonly BillLine[],
  amountDigits: string,
): StyleGroup[] {
  const keys = new Set(owed.map(owedKey));
  let result = groups
    .map((group) => {
      const details = group.details.filter((line) => !line.__fromOweEdit || keys.has(owedKey(line)));
      return details.length === group.details.length ? group : { ...group, details };
    })
    .filter(({ details }) => details.length);

  const withAmount = (line: BillLine) => ({ ...line, total: lineAmount(line, amountDigits) });
  for (const given of owed) {
    const key = owedKey(given);
    const line = withAmount({ ...given, key, __fromOweEdit: true });
    const group = findGroup(result, given.mat_propdres_styleid);
    if (!group) {
      result.push(newGroup(line));
      continue;
    }
    const held = group.details.find((candidate) => owedKey(candidate) === key);
    const num = round(given.num, 0);
    const changed = held && withAmount({ ...held, ...unitOf(line), num });
    const details = held
      ? group.details.flatMap((other) => (other !== held ? other : changed?.num ? changed : []))
      : [...group.details, line];
    result = replaceGroup(result, group, { ...group, details: inOneUnit(details) });
  }
  return result;
}
