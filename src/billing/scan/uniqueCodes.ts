import { container } from '@client/base/container/storeContainer';
import { ServerBillType } from '@client/contract/bills';
import type { UniCodeBill } from '@client/contract/scan';
import { ScanApi } from '@/core/scan/ScanApi';
import { isReturnBill } from '@/core/scan/uniCodes';
import { BillType, billTransformMap } from '../BillType';

/** Bills on which scanned codes are checked against their history. */
export const checksUniqueCodes = (billType: BillType): boolean => billTransformMap[billType] !== undefined;

/**
 * Whether a piece may go onto a bill, by the bills that hold it already (the latest first). A sold piece cannot
 * be bought in, a piece taken by a bill of this kind can only be returned, and a returned one only be taken.
 */
export function historyAllows(
  history: readonly UniCodeBill[],
  billType: BillType,
  goodsWanted: boolean,
): boolean {
  if (!history.length) return true;
  const ofType = (type: string) => history.filter(({ billTypeId }) => String(billTypeId) === type);
  const isPurchase = billType === BillType.Purchase || billType === BillType.PurchaseBatch;
  if (isPurchase && ofType(ServerBillType.sale).some((sale) => !isReturnBill(sale))) return false;

  const ownType = billTransformMap[billType];
  kwlog(`curBillTypeId = ${ownType}`);
  // Intended: a kind of bill that the history does not know refuses each piece that has one.
  if (!ownType) return false;
  const [latest] = ofType(ownType);
  return !latest || isReturnBill(latest) === goodsWanted;
}

/** Loads the history of a code and applies `historyAllows`. */
export async function serverAllowsCode(
  uniCode: string,
  billType: BillType,
  goodsWanted: boolean,
): Promise<boolean> {
  const { dataList = [] } = await container.resolve(ScanApi).getUniCodeBill({ uniCode });
  kwlog(`billMemo = ${JSON.stringify(dataList)}`);
  return historyAllows(dataList, billType, goodsWanted);
}
