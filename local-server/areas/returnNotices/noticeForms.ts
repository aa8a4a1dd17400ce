/*
 * Turns return notices, to providers and from customers, into form records and back, and carries
 * out their save, cancel and stock-out operations. Both kinds share the same helpers, which take
 * the bill kind and, where it differs, the right. A notice only announces goods: stock-out hands
 * the quantities that really move to returnGoods. Whether a notice is still open is worked out
 * from the notice and its return bill, and that state guards both editing and cancelling.
 */
import type { BillBody, BillId, PlainLineBody } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import {
  CHAIN_SHOP,
  type CustomerReturnNoticeRecord,
  customerReturnNoticeOps,
  providerReturnNoticeOps,
  type ReturnNoticeBody,
  type ReturnNoticeRecord,
} from '@client/contract/returnNotices';
import type { Id } from '@client/contract/session';
import type { Bill, BillKind } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { disableBill } from '../../book/forms/billActions';
import { billRecord } from '../../book/forms/billRecord';
import { plainLine, withLineIds } from '../../book/forms/plainLines';
import { codesOf, readFigure } from '../../book/forms/readLines';
import { type BillForm, saveBill } from '../../book/forms/saveBill';
import { authorOf } from '../../book/journal';
import { customerReturnNoticeKind } from '../../book/kinds/customerReturnNotice';
import { providerReturnNoticeKind } from '../../book/kinds/providerReturnNotice';
import { refuseOutdated } from '../../book/refuseOutdated';
import { noticeState, refuseUnlessOpen, returnBills, returnGoods } from '../../book/returnNotices';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { type Right, requireRight } from '../../core/rights';

const customerRights = permissionMap.returnNotice;
const providerRight = permissionMap.purchaseOrder.addFromList;

/**
 * The flag is computed at each load from the notice and its return bill. Once that bill is voided,
 * a completed notice therefore shows as open again.
 */
function noticeRecord(call: Call, notice: Bill): ReturnNoticeRecord {
  const { details, ...record } = billRecord(call, notice);
  return {
    ...record,
    id: notice.id,
    dwId: notice.partnerId,
    show_dwId: billNames(call.set, notice).partner,
    flag: noticeState(notice, returnBills(bookOf(call.set))(notice)),
    details: details.map((line) => {
      // The style fields are taken out and put back under the names this form uses, so the old
      // spellings don't reach it.
      const { stylecode, stylename, ...plain } = plainLine(line);
      return {
        ...plain,
        styleCode: stylecode,
        styleName: stylename,
        backNum: line.deliverNum,
        remark: line.rem,
      };
    }),
  };
}

/**
 * Adds the seller and the shop, which the plain notice record of a provider return does not set.
 */
function customerNoticeRecord(call: Call, notice: Bill): CustomerReturnNoticeRecord {
  const names = billNames(call.set, notice);
  return {
    ...noticeRecord(call, notice),
    seller: notice.staffId,
    show_seller: names.staff,
    invId: notice.shopId,
    show_invId: names.shop,
  };
}

/**
 * One right covers both adding and pending saves. The remaining form settings, such as kind, shop
 * and staff, pass through to saveBill untouched.
 */
function saveNotice(
  call: Call,
  body: ReturnNoticeBody,
  { right, ...form }: Pick<BillForm, 'kind' | 'shopId' | 'staffId'> & { right: Right },
) {
  // Notices send a line's text as remark, while saveBill reads rem. These details must follow the
  // spread of the body below, or the unconverted lines would win.
  const details = body.details.map((line) => ({ ...withLineIds(line), rem: line.remark }));
  const { pk: key, ...saved } = saveBill(
    call,
    { ...(body as BillBody), details },
    {
      ...form,
      rights: { add: right, pending: right },
      partnerId: body.dwId,
      // Runs against the stored notice, not the one sent. The state is checked first, so a
      // completed notice is refused for that reason even if it came from a chain shop. An open one
      // from a chain shop can still be stocked out.
      refuseEdit(stored) {
        refuseUnlessOpen(bookOf(call.set), stored);
        if (stored.extra['source'] !== CHAIN_SHOP) return;
        throw new Refusal(['连锁店的退货通知单不能修改', "A chain shop's return notice can't be changed."]);
      },
    },
  );
  return { ...saved, key };
}

const stockOut =
  (kind: BillKind) =>
  ({ jsonparam }: { jsonparam: { id: Id; version?: Id; details: PlainLineBody[] } }, call: Call) => {
    requireRight(call, customerRights.stockOut);
    const book = bookOf(call.set);
    const notice = book.get(jsonparam.id, kind);
    // A notice edited since the form was loaded must not be stocked out, as lines added meanwhile
    // would be closed unseen.
    refuseOutdated(call.set, notice, jsonparam.version);
    // Keyed by line id as a string, so an id sent as a number finds its line too. Sending 4 for a
    // line of 10 returns 4, and the notice still ends.
    const nums = new Map(jsonparam.details.map(({ pk, num }) => [String(pk), readFigure(num)]));
    const codes = new Map(jsonparam.details.map(({ pk, uniCodes }) => [String(pk), codesOf(uniCodes)]));
    returnGoods(book, notice, nums, authorOf(call), codes);
    return {};
  };

const cancel = (kind: BillKind, right: Right) => (params: BillId, call: Call) => {
  // A completed notice can't be cancelled while its return bill stands. Voiding that bill reopens
  // the notice, and then this check lets it through.
  refuseUnlessOpen(bookOf(call.set), bookOf(call.set).get(params.pk, kind));
  return disableBill(kind, right)(params, call);
};

export const noticeFormAnswers = [
  answer(providerReturnNoticeOps.load, ({ jsonparam }, call) =>
    noticeRecord(call, bookOf(call.set).get(jsonparam.pk, providerReturnNoticeKind)),
  ),
  answer(providerReturnNoticeOps.save, ({ jsonparam: body }, call) =>
    saveNotice(call, body, { kind: providerReturnNoticeKind, right: providerRight, staffId: undefined }),
  ),
  answer(providerReturnNoticeOps.cancel, cancel(providerReturnNoticeKind, providerRight)),
  answer(providerReturnNoticeOps.stockOut, stockOut(providerReturnNoticeKind)),

  answer(customerReturnNoticeOps.load, ({ jsonparam }, call) =>
    customerNoticeRecord(call, bookOf(call.set).get(jsonparam.pk, customerReturnNoticeKind)),
  ),
  answer(customerReturnNoticeOps.save, ({ jsonparam: body }, call) =>
    saveNotice(call, body, {
      kind: customerReturnNoticeKind,
      right: customerRights.add,
      staffId: body.seller,
      shopId: body.invId,
    }),
  ),
  answer(customerReturnNoticeOps.cancel, cancel(customerReturnNoticeKind, customerRights.cancel)),
  answer(customerReturnNoticeOps.stockOut, stockOut(customerReturnNoticeKind)),
];
