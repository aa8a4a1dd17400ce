/*
 * Records counts of the goods at one location and lists, shows and cancels them. A count becomes a
 * bill whose lines hold the difference between the counted and the booked quantity, while both
 * quantities stay in the `extra` of the line for `countedOf` to read back. `saveCount` makes all
 * its checks before it posts the bill as pending, then hands it to `approveLater`. The flag that
 * clients see is derived from the state and marks of the bill.
 */
import { BillState } from '@client/contract/bills';
import { locationCountOps, TInventoryFlag } from '@client/contract/locations';
import type { ParamsOf } from '@client/contract/operation';
import { approveLater } from '../../book/approvals';
import { type Bill, idsOf, type SkuIds, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { correctedNums } from '../../book/countedDifferences';
import { readFigure } from '../../book/forms/readLines';
import { saveResult } from '../../book/forms/saveBill';
import { goodsAtLocations, numOnShelf } from '../../book/goodsAtLocations';
import { authorOf } from '../../book/journal';
import { locationCountKind } from '../../book/kinds/locationCount';
import { skuGoods } from '../../book/skuGoods';
import { answer, type Call } from '../../core/answer';
import { minus, sumOf } from '../../core/numbers';
import { periodFilters } from '../../core/periodFilters';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { filterRows } from '../../core/sums';
import { skus } from '../../seed/goods';
import { locations, specialLocations } from '../../seed/locations';
import { stockShop } from '../selectMats/goodsList';
import { billsOf, headRow, locationLine, placesOf, readCount, skuOf } from './locationBills';
import { refuseOutdatedCount } from './refuseOutdatedCount';

type CountBody = ParamsOf<typeof locationCountOps.create>['jsonParam'];

const flags = {
  [BillState.valid]: TInventoryFlag.Pass,
  [BillState.pending]: TInventoryFlag.NotSet,
  [BillState.disabled]: TInventoryFlag.Cancel,
};

/**
 * A rejection is a mark and not a state, so it is tested first. An `isAudited` that is not set
 * falls through to the state.
 */
const flagOf = ({ state, marks }: Bill) => (marks.isAudited === false ? TInventoryFlag.Reject : flags[state]);

/** The quantities of a line whose `num` is the difference between them. */
const countedOf = ({ extra }: Bill['lines'][number]) => ({
  counted: String(extra['counted'] ?? 0),
  booked: String(extra['booked'] ?? 0),
});

/**
 * Goods come either by `matId` or by style, colour and size. The three ids are checked against the
 * known SKUs, since a combination can be made up of existing parts and still not exist.
 */
function countedSku(
  { set }: Call,
  { matId, styleId, colorId, sizeId }: CountBody['details'][number],
): SkuIds {
  if (matId) return skuOf(set, matId);
  const sku = { styleId: String(styleId), colorId: String(colorId), sizeId: String(sizeId) };
  const isKnown = set
    .table(skus)
    .all()
    .some((known) => skuKey(idsOf(known)) === skuKey(sku));
  if (!isKnown) throw new Refusal(['商品不存在', 'There are no such goods.']);
  return sku;
}

function saveCount(call: Call, body: CountBody) {
  requireRight(call);
  const { set } = call;
  const book = bookOf(set);
  const { hashkey, remark = '', checkAll, stockVersion, details } = body;
  // Comes before the other checks, so a request that was already carried out is not judged against
  // stock that it may have changed itself.
  book.refuseRepeat(hashkey);
  const invId = stockShop(call, body.invId);
  const locatId = String(body.locatId ?? '');
  // Special locations belong to no single warehouse in the table, so they are accepted by their
  // id.
  const isHere =
    set.table(locations).find(locatId)?.invId === invId ||
    specialLocations(set).some(({ id }) => id === locatId);
  if (!isHere) throw new Refusal(['请选择本仓库的库位', 'Choose a location of this warehouse.']);

  const correctedNum = correctedNums(book, invId, locatId);
  // A counted quantity may be 0, for goods that are gone, but a missing one is refused. `booked`
  // is what the client saw, and `corrected` falls back on the figure of the book.
  const counts = details.map((line) => {
    const sku = countedSku(call, line);
    return {
      sku,
      counted: readCount(line.num, true),
      booked: readFigure(line.invNum),
      corrected: readFigure(line.correctedNum, correctedNum(sku)),
    };
  });
  // A set of keys shows repeats by its smaller size: 3 lines for 2 SKUs give 2 < 3. Two lines for
  // one SKU would each book a difference.
  const counted = new Set(counts.map(({ sku }) => skuKey(sku)));
  if (!counts.length) throw new Refusal(['请选择商品', 'Choose some goods.']);
  if (counted.size < counts.length) throw new Refusal(['商品重复', 'The same goods are listed twice.']);
  const here = filterRows(goodsAtLocations(book, invId), { locationId: locatId });
  // With `checkAll`, the count stands for the whole location: goods that are on the shelf but not
  // in the request count as gone.
  const uncounted = Number(checkAll)
    ? here.filter((goods) => !counted.has(skuKey(goods)) && Number(numOnShelf(goods)))
    : [];
  const place = { shopId: invId, locationId: locatId };
  // Its result is not used, so it can stop the save only by throwing. It has to run before the
  // bill is posted.
  refuseOutdatedCount(call, { ...place, here, counted: counts, uncounted, stockVersion });

  const missing = uncounted.map((goods) => ({
    sku: goods,
    counted: '0',
    booked: numOnShelf(goods),
    corrected: correctedNum(goods),
  }));
  // The line books counted minus booked: 8 counted and 10 booked give -2, and uncounted goods with
  // 5 on the shelf give -5.
  const lines = [...counts, ...missing].map(({ sku, ...nums }) =>
    locationLine(set, sku, minus(nums.counted, nums.booked), nums),
  );
  // The location is kept on the bill as `wmsLocatId`, the field by which the list and the detail
  // look it up.
  const input = { shopId: invId, lines, remark, extra: { wmsLocatId: locatId }, isPending: true };
  const bill = book.post(locationCountKind, input, { ...authorOf(call), hashkey });
  approveLater(book, bill.id);
  return saveResult(bill);
}

export const locationCountAnswers = [
  answer(locationCountOps.list, (params, call) => {
    // `totalNum` must follow `headRow` to replace its total of differences by the pieces counted:
    // 8 for the line with 8 counted and 10 booked, not -2.
    const rows = billsOf(call, locationCountKind, params.jsonParam?.invId).map((bill) => {
      const { ids, names } = placesOf(call.set, bill, 'wmsLocatId');
      return {
        ...headRow(call.set, bill),
        totalNum: Number(sumOf(bill.lines.map((line) => countedOf(line).counted))),
        vekBillNo: bill.billno,
        flag: flagOf(bill),
        locatId: ids,
        locatName: names,
        remark: bill.remark,
      };
    });
    return pageOf(rows, params, {
      search: { keyWord: ['vekBillNo', 'locatName', 'remark'], vekBillNo: ['vekBillNo'] },
      filters: periodFilters('optime'),
      ignores: ['invId'],
    });
  }),
  answer(locationCountOps.detail, ({ id }, call) => {
    const bill = bookOf(call.set).get(id, locationCountKind);
    const goodsOf = skuGoods(call);
    const details = bill.lines.map((line) => {
      const { counted, booked } = countedOf(line);
      return { ...goodsOf(line), invNum: Number(booked), num: Number(counted) };
    });
    const { names: LocatName } = placesOf(call.set, bill, 'wmsLocatId');
    return { data: { LocatName, remark: bill.remark, flag: flagOf(bill), details } };
  }),
  answer(locationCountOps.create, ({ jsonParam }, call) => saveCount(call, jsonParam)),
  answer(locationCountOps.cancel, ({ jsonParam: { id } }, call) => {
    requireRight(call);
    const book = bookOf(call.set);
    const bill = book.get(id, locationCountKind);
    // Only a pending count without a rejection has this flag; a passed, rejected or cancelled one
    // is refused.
    if (flagOf(bill) !== TInventoryFlag.NotSet) {
      throw new Refusal([
        '该盘点单已处理，不能取消',
        'This count has been decided on and cannot be cancelled.',
      ]);
    }
    book.disable(bill.id, authorOf(call));
    return {};
  }),
];
