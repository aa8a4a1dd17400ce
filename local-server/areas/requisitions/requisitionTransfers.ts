/*
 * Lets the shop that is asked for goods answer a requisition with a transfer out. The list shows
 * what is still waiting, load proposes a transfer of the open pieces, and save stores it with the
 * requisition as its source. Load also hands out a version of the requisition, which has to come
 * back as sourceVersion so that save can refuse an answer to an outdated state.
 */
import { BillState } from '@client/contract/bills';
import { PriceId } from '@client/contract/goods';
import { permissionMap } from '@client/contract/permissions';
import {
  type ProposedTransfer,
  requisitionTransferOps,
  type WaitingRequisitionRow,
} from '@client/contract/requisitions';
import type { Bill, LineInput, SkuIds } from '../../book/Bill';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { findSku } from '../../book/findSku';
import { billRecord, lineRecord } from '../../book/forms/billRecord';
import { saveBill } from '../../book/forms/saveBill';
import { requisitionKind } from '../../book/kinds/requisition';
import { transferOutKind } from '../../book/kinds/transferOut';
import { pricedLine, withNum } from '../../book/lines';
import { refuseNothingOpen } from '../../book/openLine';
import { warnOfPickedGoods } from '../../book/pickedGoodsWarning';
import { totalProgress, trackedLines } from '../../book/progress';
import { refuseOutdated, sourceVersion } from '../../book/refuseOutdated';
import { locationStockOf } from '../../book/stock';
import { shopOfPlace } from '../../book/stockPlaces';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { amount } from '../../core/numbers';
import { listOf } from '../../core/selectRows';
import { sumRows } from '../../core/sums';
import { dayText } from '../../core/times';
import { skuPrices, styles } from '../../seed/goods';
import { locationName } from '../../seed/locations';
import { staff } from '../../seed/organisation';
import { skuPriceField } from '../goods/repricing';
import { stylePrice } from '../selectMats/stylePrice';
import { askedShopId } from './requisitions';

/**
 * The same right covers a transfer that is saved at once and one that is left pending.
 */
const right = permissionMap.transferOut.add;

/** The requisitions that ask for the stock of the user's shop. */
function waitingRequisitions({ set, session }: Call): Bill[] {
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  // Both sides of the comparison below go through stockShopOf, so a requisition is matched by the
  // shop whose stock it draws on and not by the place it names.
  const ownStock = stockShopOf(set, set.table(staff).get(session.login.staffId).depid);
  // One open line is enough to keep a requisition waiting. It drops out once all its lines are
  // sent or ended.
  return book
    .validBills(requisitionKind)
    .filter((bill) => stockShopOf(set, shopOfPlace(set, askedShopId(bill))) === ownStock)
    .filter((bill) => linesOf(bill).some(({ open }) => open !== '0'));
}

function waitingRows(call: Call): WaitingRequisitionRow[] {
  const linesOf = trackedLines(bookOf(call.set));
  return waitingRequisitions(call).map((bill) => {
    const names = billNames(call.set, bill);
    const { delivered, open } = totalProgress(linesOf(bill));
    return {
      id: bill.id,
      billno: bill.billno,
      prodate: bill.prodate,
      optime: bill.createdAt,
      invid: bill.shopId,
      invName: names.shop,
      staffName: names.staff,
      totalnum: bill.totalNum,
      totalSendnum: delivered,
      restnum: open,
      rem: bill.remark,
    };
  });
}

/**
 * The price that the company books transfers at: the purchase price, or one of the price types. It is that of the colour
 * and size where the style has such prices.
 */
function transferPrice(set: AccountSet, sku: SkuIds): string {
  const style = set.table(styles).get(sku.styleId);
  const type = set.param('movesumprice') ?? PriceId.purchase;
  // Prices by colour and size need both the parameter of the account set and the flag of the
  // style.
  const hasSkuPrices = set.param('sc_enableSkuPrice') === '1' && style.skuPriceFlag === '1';
  // This is false if such prices are off, and undefined if there is no SKU or no price record.
  const own = hasSkuPrices && set.table(skuPrices).find(findSku(set, sku)?.id)?.[skuPriceField(type)];
  // An empty price also falls through to that of the style and at last to '0'. With a SKU price of
  // 95 and a style price of 90 the result is 95, or 90 if SKU prices are off.
  return own || stylePrice(set, style, type) || '0';
}

/** The line of a transfer that was not entered on the form of transfers. */
export function atTransferPrice(set: AccountSet, line: LineInput): LineInput {
  // Both price fields get this value, whatever the line came with, and its quantity stays as it
  // is.
  const price = transferPrice(set, line);
  return withNum({ ...line, price, realprice: price }, line.num);
}

/**
 * Starts from the record of the requisition and replaces what differs for a transfer, such as
 * type, date, details and totals. The spread must therefore come first in the result.
 */
function proposedTransfer(call: Call, requisition: Bill): ProposedTransfer {
  const { set } = call;
  const book = bookOf(set);
  const shopId = stockShopOf(set, askedShopId(requisition));
  // The open quantity becomes the num of the proposed line: of 10 pieces with 6 already sent, 4
  // are proposed. The source ties each line to the one it answers.
  const lines = trackedLines(book)(requisition)
    .filter(({ open }) => open !== '0')
    .map((line) => ({
      ...pricedLine(line, { num: line.open, price: transferPrice(set, line), cost: line.cost }),
      remark: line.remark,
      source: { billId: requisition.id, lineId: line.id },
    }));
  // With everything sent or ended no lines remain, and loading is refused instead of offering an
  // empty transfer.
  if (!lines.length) refuseNothingOpen(set, requisition);
  // Names the locations that hold more than zero pieces of the SKU in the shop that supplies the
  // stock. They travel as JSON text in each detail.
  const locationNames = ({ styleId, colorId, sizeId }: LineInput) =>
    locationStockOf(book, { shopId, styleId, colorId, sizeId })
      .filter(({ num }) => Number(num) > 0)
      .map(({ locationId }) => locationName(set, locationId));
  return {
    ...billRecord(call, requisition),
    version: sourceVersion(book, requisition),
    type: transferOutKind.type,
    prodate: dayText(Date.now()),
    billid: requisition.id,
    invidref: requisition.shopId,
    show_invidref: billNames(set, requisition).shop,
    details: lines.map((line) => ({
      ...lineRecord(call, { ...line, open: line.num, delivered: '0' }),
      locationNames: JSON.stringify(locationNames(line)),
    })),
    totalnum: sumRows(lines, 'num'),
    totalsum: amount(sumRows(lines, 'total')),
  };
}

export const requisitionTransferAnswers = [
  answer(requisitionTransferOps.list, (params, call) =>
    listOf(waitingRows(call), params, {
      search: { billno: ['billno', 'invName'], rem: ['rem'] },
      sums: ['totalnum', 'totalSendnum', 'restnum'],
      order: newestFirst,
    }),
  ),
  answer(requisitionTransferOps.load, ({ jsonparam }, call) =>
    proposedTransfer(call, bookOf(call.set).getValid(jsonparam.pk, requisitionKind)),
  ),
  answer(requisitionTransferOps.save, ({ jsonparam: body }, call) => {
    const book = bookOf(call.set);
    const requisition = book.getValid(body.billid, requisitionKind);
    // Both shops are taken from the stored requisition and override what the body says: the asked
    // shop sends, and the requesting shop goes into invidref.
    return saveBill(
      call,
      { ...body, action: 'add', shopid: askedShopId(requisition), invidref: requisition.shopId },
      {
        kind: transferOutKind,
        rights: { add: right, pending: right },
        partnerId: undefined,
        staffId: undefined,
        complete(lines) {
          // Two users may have loaded the same proposal. Once one of them has saved, the version
          // differs, and the other cannot send the same pieces again.
          refuseOutdated(call.set, requisition, body.sourceVersion, {
            current: sourceVersion(book, requisition),
          });
          // The lines become new lines of the transfer, so they drop any id they came with. The id
          // of the requisition's line arrives in the extra field billid and becomes the source.
          const sent = lines.map((line) => ({
            ...line,
            id: undefined,
            source: { billId: requisition.id, lineId: String(line.extra['billid']) },
          }));
          // A pending transfer is saved without this check. For others, skipMsgIds tells which
          // warnings the user has already accepted.
          if (String(body.invalidflag) !== BillState.pending)
            warnOfPickedGoods(book, { source: requisition, lines: sent }, body.skipMsgIds);
          return { sourceId: requisition.id, lines: sent };
        },
      },
    );
  }),
];
