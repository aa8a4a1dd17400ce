/*
 * Handles customers' return orders from the first form until the goods are received in a
 * warehouse. Saving prices the lines and keeps the order open. Confirming posts a sale with
 * negative quantities that follows the order, and then rewrites the order with what actually
 * arrived. From then on its state, derived from that sale, blocks further edits and a second
 * confirmation. The list and the record derive their flags in the same way, and a small lookup
 * gives sale prices by style.
 */
import type { BillBody, PlainLineBody } from '@client/contract/bills';
import {
  RECEIVED_RETURN,
  type ReturnOrderBody,
  type ReturnOrderRecord,
  type ReturnOrderRow,
  returnOrderOps,
} from '@client/contract/customerReturnOrders';
import { permissionMap } from '@client/contract/permissions';
import { SALE_BACK_LOCAT_ID } from '@client/contract/warehouse';
import dayjs from 'dayjs';
import type { Bill, LineInput } from '../../book/Bill';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { billRecord } from '../../book/forms/billRecord';
import { plainLine, withLineIds } from '../../book/forms/plainLines';
import { codesOf, readFigure } from '../../book/forms/readLines';
import { saveBill } from '../../book/forms/saveBill';
import { authorOf } from '../../book/journal';
import { customerReturnOrderKind } from '../../book/kinds/customerReturnOrder';
import { saleKind } from '../../book/kinds/sale';
import { pricedLine, withNum } from '../../book/lines';
import { listedBills } from '../../book/listedBills';
import { followingLine } from '../../book/progress';
import { refuseOutdated } from '../../book/refuseOutdated';
import { noticeState, refuseUnlessOpen, returnBills } from '../../book/returnNotices';
import { getStockPlace, stockPlaceName } from '../../book/stockPlaces';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { negated } from '../../core/numbers';
import { periodFilters } from '../../core/periodFilters';
import { Refusal } from '../../core/Refusal';
import { refuseUnlessSkipped } from '../../core/refuseUnlessSkipped';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { styles } from '../../seed/goods';
import { locationName } from '../../seed/locations';
import { partners } from '../../seed/partners';
import { stylePrice } from '../selectMats/stylePrice';
import { stateNames } from './noticeLists';

const right = permissionMap.warehouse.receiveReturn;

/** The days within which a customer's return is expected. */
const USUAL_DAYS = 30;

function orderRecord(call: Call, order: Bill): ReturnOrderRecord {
  const { set } = call;
  const names = billNames(set, order);
  const { details, ...record } = billRecord(call, order);
  // The default location applies only when the order has none stored.
  const { receiverAddress, logisBillno, wmsLocatId = SALE_BACK_LOCAT_ID } = order.extra;
  return {
    ...record,
    dwid: order.partnerId,
    show_dwid: names.partner,
    deliver: order.staffId,
    show_deliver: names.staff,
    invid: order.stockShopId,
    show_invid: stockPlaceName(set, order.stockShopId),
    wmsLocatId: String(wmsLocatId),
    show_wmsLocatId: locationName(set, String(wmsLocatId)),
    receiverAddress: String(receiverAddress ?? ''),
    logisBillno: String(logisBillno ?? ''),
    flag: noticeState(order, returnBills(bookOf(set))(order)),
    details: details.map((line) => ({ ...line, ...plainLine(line) })),
  };
}

function orderRows(call: Call): ReturnOrderRow[] {
  const { set } = call;
  // Made once for the list and asked for each order.
  const returnBillOf = returnBills(bookOf(set));
  return listedBills(call, customerReturnOrderKind).map((order) => {
    const names = billNames(set, order);
    const flag = noticeState(order, returnBillOf(order));
    return {
      id: order.id,
      billno: order.billno,
      dwid: order.partnerId,
      dwname: names.partner,
      receiverAddress: String(order.extra['receiverAddress'] ?? ''),
      invname: stockPlaceName(set, order.stockShopId),
      shopid: order.shopId,
      shopname: names.shop,
      remark: order.remark,
      opname: names.operator,
      optime: order.updatedAt || order.createdAt,
      prodate: order.prodate,
      totalnum: order.totalNum,
      flag,
      flagName: set.say(stateNames[flag]),
    };
  });
}

/** Forms send no prices: a line keeps its own, and a new one takes that of the customer. */
function withPrices(set: AccountSet, dwid: string, lines: LineInput[], stored?: Bill): LineInput[] {
  // The customer's price type decides which price of a style applies to new lines.
  const { pricetype } = set.table(partners).get(dwid);
  return lines.map((line) => {
    // A stored line is found by its id, so an edit keeps the price agreed earlier even if the
    // style's price has changed since. Because of ??, a stored price of zero is kept as well.
    const price =
      stored?.lines.find(({ id }) => id === line.id)?.price ??
      stylePrice(set, set.table(styles).get(line.styleId), pricetype);
    const { id, num, cost, remark, uniCodes, extra } = line;
    // The id must stay on the line, as the next edit finds the stored price by it.
    return { ...pricedLine(line, { num, price, cost }), id, remark, uniCodes, extra };
  });
}

/** The warehouse that a form names for the goods. */
const warehouseIn = (set: AccountSet, { invid }: ReturnOrderBody, order?: Bill): string | undefined =>
  Number(invid) ? getStockPlace(set, String(invid)).id : order?.stockShopId;

export const returnOrderAnswers = [
  answer(returnOrderOps.list, (params, call) =>
    pageOf(orderRows(call), params, {
      search: { keyWord: ['billno', 'dwname'] },
      filters: periodFilters('prodate'),
      order: newestFirst,
    }),
  ),
  answer(returnOrderOps.load, ({ pk }, call) => ({
    data: orderRecord(call, bookOf(call.set).get(pk, customerReturnOrderKind)),
  })),
  answer(returnOrderOps.save, ({ jsonParam: body }, call) => {
    // The same id serves as the partner of the bill and as the customer whose prices apply. The
    // body arrives as jsonParam here, but as jsonparam when confirming.
    const dwid = String(body.dwid ?? '');
    // The default action stands before the spread, so a form that sends its own action overrides
    // it. In each line, fields sent in the form of a bill win over those converted from the plain
    // form.
    const saved = saveBill(
      call,
      {
        action: 'add',
        ...body,
        // The goods may be named as those of a bill or in the plain form.
        details: body.details.map((line) => ({ ...withLineIds(line as PlainLineBody), ...line })),
      } as BillBody,
      {
        kind: customerReturnOrderKind,
        rights: { add: right, pending: right },
        partnerId: dwid,
        staffId: body.deliver,
        refuseEdit: (stored) => refuseUnlessOpen(bookOf(call.set), stored),
        // A warehouse id that is missing or 0 keeps the stored order's warehouse. For a new order
        // it leaves stockShopId undefined.
        complete: (lines, stored) => ({
          lines: withPrices(call.set, dwid, lines, stored),
          stockShopId: warehouseIn(call.set, body, stored),
        }),
      },
    );
    return { data: saved };
  }),
  answer(returnOrderOps.confirm, ({ jsonparam: body }, call) => {
    requireRight(call, right);
    const { set } = call;
    const book = bookOf(set);
    const order = book.get(body.pk ?? '', customerReturnOrderKind);
    // The state is checked before the version. Receiving also edits the order, so the other way
    // round a received order could be reported as merely outdated.
    refuseUnlessOpen(book, order);
    refuseOutdated(set, order, body.version);
    // The difference is cut to whole days: an order 30 days old passes, and one 31 days old brings
    // up the question.
    if (dayjs().diff(order.prodate, 'day') > USUAL_DAYS) {
      refuseUnlessSkipped(body.skipMsgIds, 'return_order_late', [
        `该退货单已超过${USUAL_DAYS}天，仍要收货吗？`,
        `This return is more than ${USUAL_DAYS} days old. Receive it anyway?`,
      ]);
    }
    // With ||, an empty or zero location falls through, first to the order's own and then to the
    // default one.
    const wmsLocatId = String(body.wmsLocatId || order.extra['wmsLocatId'] || SALE_BACK_LOCAT_ID);
    // Starts from the lines sent, so an order line that the form leaves out is missing from
    // received, and from the order once it is edited below. Quantities are still positive here.
    const received = body.details.map(({ pk, num, price: sent, rem, uniCodes }) => {
      const line = order.lines.find(({ id }) => id === String(pk));
      // Thrown before anything is posted, so the order and the stock stay as they were.
      if (!line)
        throw new Refusal(['退货单明细已变化，请重新打开', 'This order has changed. Open it again.']);
      const price = readFigure(sent, line.price);
      // The price is taken as final: with discount '1', realprice equals price.
      const own = { price, discount: '1', realprice: price, remark: rem ?? '', uniCodes: codesOf(uniCodes) };
      return withNum({ ...line, ...own }, readFigure(num));
    });
    // Lines with quantity 0 are left out of the sale but remain in received, so the order still
    // shows them with 0. The sign turns for the sale: 2 scarves brought back become -2.
    // followingLine ties each line to the order, and the warehouse location travels along in
    // extra.
    const lines = received
      .filter(({ num }) => Number(num))
      .map((line) => ({
        ...followingLine(order, line, negated(line.num)),
        uniCodes: line.uniCodes,
        extra: { ...line.extra, wmsLocatId, wmsLocatName: locationName(set, wmsLocatId) },
      }));
    if (!lines.length) throw new Refusal(['请录入退货数量', 'Enter the quantities that have come back.']);
    const { shopId, partnerId, staffId } = order;
    // Only a missing remark falls back to the order's. An empty one sent by the form clears it.
    const { remark = order.remark, receiverAddress, logisBillno } = body;
    const stockShopId = warehouseIn(set, body, order);
    const head = { shopId, stockShopId, partnerId, staffId, remark };
    // This sale is what completes the order, and srcType marks it as coming from a received
    // return.
    book.post(saleKind, { ...head, lines, extra: { srcType: RECEIVED_RETURN } }, authorOf(call));
    // The order shows from now on what was received.
    const extra = { ...order.extra, receiverAddress, logisBillno, wmsLocatId };
    // Replaces the announced lines with the received ones. Other entries in extra are kept,
    // because the old ones are spread first.
    book.edit(order.id, { stockShopId, remark, lines: received, extra }, authorOf(call));
    return {};
  }),
  answer(returnOrderOps.salePrices, ({ styleids, pricetype }, { set }) => ({
    dataList: styleids.split(',').flatMap((styleId) => {
      // The style may be gone, so it is looked up with find and read with ?. in the check below.
      const style = set.table(styles).find(styleId);
      // A style that is no longer sold has no price.
      const price = style?.delflag === '0' && stylePrice(set, style, pricetype);
      // Styles without a price are dropped, so the answer can be shorter than the request. Asking
      // for three styles of which one is no longer sold gives at most two rows, and each carries
      // its styleId for matching.
      return price ? { styleId, price } : [];
    }),
  })),
];
