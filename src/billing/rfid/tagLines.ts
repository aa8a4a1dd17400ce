import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sumField } from '@client/base/math/sumField';
import { groupBy } from '@client/base/util/groupBy';
import type { BoundTags, LastBill } from '@client/contract/rfid';
import { BillType, billTransformMap } from '../BillType';
import { type BillLine, getSKUKey } from '../lines/billLine';
import { tagsOf } from '../lines/lineCodes';
import { inBaseUnit } from '../lines/units';
import type { RFIDResultProps, TagGroup, TagLine } from './RFIDResultProps';

const PURCHASE = billTransformMap[BillType.Purchase];
const SALE = billTransformMap[BillType.Sale];

/** Whether a piece may go on a bill, judged by the bill that moved it last. */
export function isEpcValid(last: LastBill | undefined, billType: BillType, isWant: boolean): boolean {
  if (!last) return true;
  const lastType = String(last.billTypeId);
  const wasReturn = String(last.isReturn) === '1';
  if (billType === BillType.Purchase || billType === BillType.PurchaseBatch) {
    if (lastType === PURCHASE) return isWant === wasReturn;
    return !isWant && lastType === SALE && wasReturn;
  }
  const ownType = billTransformMap[billType];
  if (!ownType) return false;
  if (lastType === ownType) return isWant === wasReturn;
  return isWant && !(lastType === PURCHASE && wasReturn);
}

/** The rows without the tags that the bill may not take. Kinds that do not track pieces take all tags. */
export function withValidTags(
  rows: readonly BoundTags[],
  { billType, isWant, savedSkus = [] }: Pick<RFIDResultProps, 'billType' | 'isWant' | 'savedSkus'>,
) {
  if (billType === undefined || !billTransformMap[billType]) return rows;
  const own = new Set(savedSkus.filter(({ num }) => numberOf(num) > 0 === isWant).flatMap(tagsOf));
  return rows
    .map((row) => {
      const valid = row.bindRfidList.filter(
        (epc) => own.has(epc) || isEpcValid(row.lastBills?.[epc], billType, isWant),
      );
      const bindCount = numberOf(row.bindCount) - (row.bindRfidList.length - valid.length);
      return { ...row, bindRfidList: valid, bindCount };
    })
    .filter(({ bindCount }) => bindCount > 0);
}

export const toTagLine = (row: BoundTags): TagLine => ({
  num: numberOf(row.bindCount),
  mat_propdres_styleid: String(row.styleId),
  show_mat_propdres_styleid: row.code,
  mat_propdres_style_name: row.name,
  mat_propdres_colorid: String(row.colorId),
  show_mat_propdres_colorid: row.colorName,
  mat_propdres_sizeid: String(row.sizeId),
  show_mat_propdres_sizeid: row.sizeName,
  bindRfidList: row.bindRfidList,
});

/** Gives the reads that are on the bill its quantity as `originNum`, and lists the bill's lines without a read. */
export function matchAgainst(reads: readonly TagLine[], billLines: readonly BillLine[]) {
  const bill = billLines.map(inBaseUnit);
  const billBySku = groupBy(bill, getSKUKey);
  const readKeys = new Set(reads.map(getSKUKey));
  const lines = reads.map((read): TagLine => {
    const onBill = billBySku.get(getSKUKey(read));
    if (!onBill) return read;
    const originNum = sumField(onBill, 'num');
    return { ...read, originNum, diffnum: decimalMath.minus(originNum, read.num) };
  });
  const unread = bill.filter((line) => !readKeys.has(getSKUKey(line)));
  return { lines, unread: unread.map((line) => ({ ...line, originNum: undefined })) };
}

/** One group per style, in order of first appearance. */
export const getSpuListNoPrice = (lines: readonly TagLine[]): TagGroup[] =>
  [...groupBy(lines, (line) => String(line.mat_propdres_styleid))].map(([styleId, data]) => ({
    mat_propdres_styleid: styleId,
    show_mat_propdres_styleid: data[0]?.show_mat_propdres_styleid,
    mat_propdres_style_name: data[0]?.mat_propdres_style_name,
    mat_propdres_style_fileid: data[0]?.mat_propdres_style_fileid,
    data,
    details: data,
    hide: false,
    num: sumField(data, 'num'),
    bindRfidList: data.flatMap((line) => line.bindRfidList ?? []),
  }));

/** The group with the most recently read tag comes first. `epcs` are in the order in which they were read. */
export function sortArrayReverseOptimized(groups: readonly TagGroup[], epcs: readonly string[]): TagGroup[] {
  const positions = new Map(epcs.map((epc, position) => [epc, position]));
  const latestOf = ({ bindRfidList }: TagGroup) =>
    bindRfidList.reduce((latest, epc) => Math.max(latest, positions.get(epc) ?? -1), -1);
  return groups
    .map((group) => ({ group, latest: latestOf(group) }))
    .sort((a, b) => b.latest - a.latest)
    .map(({ group }) => group);
}
