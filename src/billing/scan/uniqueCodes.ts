import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import type { UniCodeBill } from '@client/contract/scan';
import type { Id } from '@client/contract/session';
import { ScanApi } from '@/core/scan/ScanApi';
import { isReturnBill, isSold } from '@/core/scan/uniCodes';
import { BillType, billTransformMap } from '../BillType';
import type { BillLine } from '../lines/billLine';
import { tagsOf } from '../lines/lineCodes';

/** The bills that return the goods of a notice. */
const returnBillOf: Partial<Record<BillType, BillType>> = {
  [BillType.SaleReturnNoti]: BillType.Sale,
  [BillType.FactoryReturnNoti]: BillType.Purchase,
};

/** Bills on which scanned codes are checked against their history. */
export const checksUniqueCodes = (billType: BillType): boolean =>
  billTransformMap[returnBillOf[billType] ?? billType] !== undefined;

/** A form that pieces with codes are added to. */
export interface PieceForm {
  readonly billType: BillType;
  readonly skus: readonly BillLine[];
  /** Pieces share a line that holds their codes, and none can come back on the same bill. */
  readonly keepsCodes: boolean;
  /** The saved bill that the form changes. */
  readonly savedId?: Id;
}

/** Whether the form has the piece already. One that was sold or bought with the saved bill can come back on it. */
export function holdsPiece({ skus, keepsCodes }: PieceForm, code: string, isReturn: boolean): boolean {
  const [line, ...others] = skus.filter((held) => tagsOf(held).includes(code));
  if (!line) return false;
  const isSavedOnly = !keepsCodes && !others.length && !line._fromUniCode?.length;
  return !isSavedOnly || numberOf(line.num) < 0 === isReturn;
}

/**
 * Whether a piece may go onto a bill, by the bills that hold it already (the latest first). A sold piece cannot be
 * bought in or returned to its provider, a piece taken by a bill of this kind can only be returned, and a returned one
 * only be taken.
 */
export function historyAllows(
  history: readonly UniCodeBill[],
  billType: BillType,
  goodsWanted: boolean,
): boolean {
  if (!history.length) return true;
  const isPurchase = billType === BillType.Purchase || billType === BillType.PurchaseBatch;
  if (isPurchase && isSold(history)) return false;

  const ownType = billTransformMap[billType];
  kwlog(`curBillTypeId = ${ownType}`);
  // Intended: a kind of bill that the history does not know refuses each piece that has one.
  if (!ownType) return false;
  const latest = history.find(({ billTypeId }) => String(billTypeId) === ownType);
  return !latest || isReturnBill(latest) === goodsWanted;
}

/**
 * Loads the history of a code and applies `historyAllows`. A piece that was taken off the saved bill may always go back to
 * its place on it. Forms that only move or count stock take every piece.
 */
export async function serverAllowsCode(
  uniCode: string,
  form: Pick<PieceForm, 'billType' | 'savedId' | 'skus'>,
  goodsWanted: boolean,
): Promise<boolean> {
  const { billType, savedId, skus } = form;
  if (!checksUniqueCodes(billType)) return true;
  const { dataList = [] } = await container.resolve(ScanApi).getUniCodeBill({ uniCode });
  kwlog(`billMemo = ${JSON.stringify(dataList)}`);
  const returnBill = returnBillOf[billType];
  if (returnBill !== undefined) return historyAllows(dataList, returnBill, false);

  const isOfSaved = ({ billId, billTypeId }: UniCodeBill) =>
    Boolean(savedId) && sameId(billId, savedId) && String(billTypeId) === billTransformMap[billType];
  const takenOff = skus.some((line) => tagsOf(line).includes(uniCode)) ? [] : dataList.filter(isOfSaved);
  if (takenOff.some((row) => isReturnBill(row) !== goodsWanted)) return true;
  const others = dataList.filter((row) => !takenOff.includes(row));
  return historyAllows(others, billType, goodsWanted);
}
