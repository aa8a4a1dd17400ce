import { numberOf } from '@client/base/math/numberOf';
import type { BillFormItem } from '../items/billFormItem';
import { type BillLine, getSKUKey } from '../lines/billLine';
import { tagsOf } from '../lines/lineCodes';
import { unitFactor } from '../money/lineAmount';
import type { VertifyData } from '../money/payFill';
import { BalancePayItemKey } from '../money/payWays';

/** The stored-value item follows the customer's balance, which arrives after the bill. */
const isEntered = ({ key }: BillFormItem) => key !== BalancePayItemKey;

const lineHash = (line: BillLine) =>
  [
    getSKUKey(line),
    ...[line.num, line.price, line.discount ?? 1, line.realprice, line.recvnum, line.__checkNum].map(
      numberOf,
    ),
    line.rem,
    line.countedCodes,
    unitFactor(line),
    ...tagsOf(line).sort(),
  ].join('_');

export const linesHashOf = (lines: readonly BillLine[]): string => JSON.stringify(lines.map(lineHash).sort());

/** Equal for two states of a form exactly when the user changed nothing. Reordered lines are no change. */
export const formHashOf = (
  items: Iterable<BillFormItem>,
  lines: readonly BillLine[],
  { finpay_verifysum: sum, finpay_verifybillids: billIds = '' }: VertifyData,
): string =>
  [
    ...[...items].filter(isEntered).map(({ paramValue, account }) => `${paramValue}${account?.id ?? ''}`),
    numberOf(sum),
    billIds,
  ].join('_') + linesHashOf(lines);
