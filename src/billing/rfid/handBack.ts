import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sumField } from '@client/base/math/sumField';
import { isIdSet } from '@client/base/util/isIdSet';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { awaitNewRecords } from '@/core/database/newRecords';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { BillType } from '../BillType';
import { isTransferKind } from '../goods/billKinds';
import { ownPriceType, PURCHASE_PRICE_TYPE, priceFieldOf, withReadableExtPrices } from '../goods/priceTypes';
import { type BillLine, type MatModel } from '../lines/billLine';
import { tagsOf } from '../lines/lineCodes';
import { type MergeOptions, mergeLines } from '../lines/mergeLines';
import { lineAmount } from '../money/lineAmount';
import type { RFIDResultProps, TagGroup, TagLine } from './RFIDResultProps';

type PriceRequest = Pick<RFIDResultProps, 'billType' | 'isWant' | 'customer' | 'priceTypeSid'>;

const params = () => container.resolve(BizParamsStore);

function priceOf(goods: MatModel, { billType, customer, priceTypeSid }: PriceRequest) {
  if (billType === BillType.Purchase || billType === BillType.PurchaseOrder)
    return { price: numberOf(goods.purprice), stdpricetype: PURCHASE_PRICE_TYPE };
  const ofCustomer = isIdSet(customer?.id) && ownPriceType(customer?.pricetype);
  const ofSpecial = goods.special === '1' && params().value('sales_special_stdprice');
  const stdpricetype = String(
    ofSpecial || priceTypeSid || ofCustomer || params().value('default_stdprice') || '0',
  );
  const price = isTransferKind(billType)
    ? goods[priceFieldOf(params().value('movesumprice') ?? '')]
    : goods[`stdprice${stdpricetype}`];
  return { price: numberOf(price), stdpricetype };
}

function pricedGroup(group: TagGroup, goods: MatModel | undefined, request: PriceRequest): TagGroup {
  const ofStyle = goods && {
    ...priceOf(goods, request),
    mat_propdres_style_fileid: goods.fileid,
    ...(request.billType === BillType.PurchaseBatch && { mainDwid: goods.dwid }),
  };
  const data = group.data.map((read): TagLine => {
    const line = { ...read, num: request.isWant ? read.num : -numberOf(read.num) };
    if (!ofStyle) return line;
    const priced = { ...line, ...ofStyle, realprice: ofStyle.price, discount: 1 };
    return { ...priced, specialpriceflag: goods?.special, total: lineAmount(priced, 2) };
  });
  return { ...group, ...ofStyle, matModel: goods, data, details: data, num: sumField(data, 'num') };
}

/** Copies of the groups with list prices and the direction's sign. A style that the device lacks gets no price. */
export async function refreshSkuPrice(
  groups: readonly TagGroup[],
  request: PriceRequest,
): Promise<TagGroup[]> {
  const styleIds = groups.map((group) => group.mat_propdres_styleid);
  const read = () => container.resolve(GoodsDao).getGoodsWithIDs(styleIds);
  let records = await read();
  // Another device may have just added a style.
  if (records.length < styleIds.length && (await awaitNewRecords('goods'))) records = await read();
  const byId = new Map(records.map((record) => [String(record.id), withReadableExtPrices(record)]));
  return groups.map((group) => pricedGroup(group, byId.get(String(group.mat_propdres_styleid)), request));
}

function withTags(line: TagLine, tags: string[]): TagLine {
  if (!tags.length) return line;
  const joined = tags.join(',');
  return { ...line, bindRfidList: tags, uniCodes: joined, _fromUniCode: joined };
}

/** The whole hands of a line after a read has been added to it. */
function takeHands(read: BillLine, held: BillLine): Partial<BillLine> {
  const perHand = numberOf(held.numberOfGroup);
  if (!perHand) return {};
  return { groupnum: Math.trunc(decimalMath.divide(decimalMath.plus(held.num, read.num), perHand)) };
}

/**
 * The held lines with the reads merged in. A line keeps its price, and a return never merges with a sale.
 * A tag is one piece, so a style that is counted in packs goes back to its base unit.
 * Throws when a line of a purchase batch has no provider.
 */
export function getRFIDSkus(
  held: readonly BillLine[],
  reads: readonly TagLine[],
  billType?: BillType,
  merging?: MergeOptions,
): TagLine[] {
  const lines = mergeLines<TagLine>(
    held.map((line) => withTags(line, tagsOf(line))),
    reads.map((line) => withTags(line, line.bindRfidList ?? [])),
    { ...merging, joinCodes: true, take: takeHands },
  ).map((line) => withTags(line, tagsOf(line)));

  const orphan = billType === BillType.PurchaseBatch && lines.find((line) => !numberOf(line.mainDwid));
  if (orphan) throw new Error(`${orphan.show_mat_propdres_styleid} ${i18n.t('goodsWithoutSupplier')}`);
  return lines;
}
