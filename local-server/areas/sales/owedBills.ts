/*
 * Lists the bills that still owe goods, each with its goods grouped by style, and lets a user lock
 * or unlock such a bill. The list request picks one kind of bill, keeps the valid ones the user
 * may see, drops those with no open line and shapes the rest into rows; filters, sums and sorting
 * then work on the finished rows. The lock is a mark on the bill that holds a staff id, or an
 * empty string once it is released. Rows show that mark, changeLock writes it, and refuseIfLocked
 * turns it into a refusal.
 */
import { DeliverType } from '@client/contract/DeliverType';
import {
  DeliveredPart,
  LockQuery,
  type OwedBill,
  type OwedSku,
  owedGoodsOps,
} from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import { type Bill, type BillKind, skuKey } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { openBalances } from '../../book/balances';
import { billNames, newestFirst, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { authorOf } from '../../book/journal';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { paidOnBills } from '../../book/money';
import { openCharges } from '../../book/orderDelivery';
import { type TrackedLine, trackedLines } from '../../book/progress';
import { numSetAside } from '../../book/setAsides';
import { skuStock } from '../../book/stock';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { deliversSeparately } from '../../core/deliversSeparately';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { containsText, pageOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { specialGoods } from '../../seed/specialGoods';

/** The kind of bill whose goods are owed. Without a type it follows from the company's way to deliver. */
export function owingKind(set: AccountSet, deliverType?: DeliverType): BillKind {
  // A given type wins over the company's setting, and one other than SaleOrder means sales bills.
  // Without a type, a company that delivers separately owes goods on its sales bills, and
  // otherwise on its orders.
  const isOrder = deliverType ? deliverType === DeliverType.SaleOrder : !deliversSeparately(set);
  return isOrder ? saleOrderKind : saleKind;
}

/**
 * One text serves two outcomes: refuseIfLocked throws it, while changeLock returns it as data.
 */
const lockedMessage = (set: AccountSet, { marks }: Bill) => {
  const name = nameOf(set, staff, marks.lockedBy ?? '');
  return set.say([`该单据已被${name}锁定`, `${name} has locked this bill.`]);
};

/**
 * The holder passes, so they can still deliver, lock again and unlock. The empty string that
 * unlocking writes counts as no lock.
 */
const isLockedByOthers = ({ session }: Call, { marks }: Bill) =>
  Boolean(marks.lockedBy) && marks.lockedBy !== session.login.staffId;

/** Refuses to deliver from a bill that someone else has locked. */
export function refuseIfLocked(call: Call, bill: Bill): void {
  if (isLockedByOthers(call, bill)) throw new Refusal(lockedMessage(call.set, bill));
}

/** 0: unpaid, 1: paid, 2: partly paid. */
export function payFlagOf(book: Book, bill: Bill): number {
  // An open amount is negative. A balance of -50 with 30 paid gives 2, and -80 with nothing paid
  // gives 0. The balance is tested first, so a bill with nothing open counts as paid even if no
  // payment is recorded.
  if (Number(book.cached(openBalances)(bill)) >= 0) return 1;
  return Number(book.cached(paidOnBills)(bill)) > 0 ? 2 : 0;
}

/**
 * The owed number comes from the line's progress, not from sold minus delivered, because pieces
 * can also be ended or credited. Stock is read for the shop passed in, which may differ from the
 * bill's own.
 */
function owedSku(call: Call, line: TrackedLine, stockShopId: string): OwedSku {
  const { set } = call;
  const { color, size } = skuNames(set, line);
  return {
    id: line.id,
    matId: skuKey(line),
    colorId: line.colorId,
    colorName: color,
    sizeId: line.sizeId,
    sizeName: size,
    totalNum: line.num,
    salesNum: line.num,
    deliverNum: line.delivered,
    owingNum: line.open,
    disNum: numSetAside(bookOf(set), line),
    invNum: skuStock(bookOf(set), stockShopId, line),
    price: line.price,
    realPrice: line.realprice,
    remark: line.remark,
    replenishFlag: 0,
  };
}

const NO_GOODS = { colorId: '0', colorName: '', sizeId: '0', sizeName: '', disNum: '0', invNum: '0' };

/** The charges of an order as styles. The first sales bill made from the order takes them over. */
const owedCharges = (set: AccountSet, order: Bill): OwedBill['spuDetails'] =>
  openCharges(bookOf(set), order, saleKind).map((charge) => {
    const { id, code, name } = set.table(specialGoods).get(charge.styleId);
    // A charge is not delivered in parts: until a sales bill takes it over, its full number is
    // owed.
    const nums = { salesNum: charge.num, deliverNum: '0', owingNum: charge.num };
    const { price, realprice: realPrice, remark } = charge;
    const line = { ...NO_GOODS, ...nums, totalNum: charge.num, price, realPrice, remark, replenishFlag: 0 };
    // The SKU carries the id of the bill's line, which a delivery refers to, while the style
    // around it carries the id of the special good. A good with id 7 gets the matId 7_0_0.
    const skus = [{ ...line, id: charge.id, matId: `${id}_0_0` }];
    return { id, code, name, fileId: '', invNum: '0', special: 1, ...nums, skus };
  });

/**
 * Expects only lines that are still open, and sums just those. With one line of 5 fully delivered
 * and another of 8 with 2 delivered, the bill shows 2 delivered and 6 owed. Charges are added to
 * the styles of an order but not to these sums.
 */
function owedBill(call: Call, bill: Bill, lines: TrackedLine[], deliverInvId?: Id): OwedBill {
  const { set } = call;
  const { marks } = bill;
  // A missing, empty or '0' shop id falls back to the shop that the bill itself takes its stock
  // from.
  const stockShopId = Number(deliverInvId) ? stockShopOf(set, String(deliverInvId)) : bill.stockShopId;
  const skusOf = sumGroups(
    lines.map((line) => ({ ...owedSku(call, line, stockShopId), styleId: line.styleId })),
    { by: ({ styleId }) => styleId, sum: ['invNum', 'salesNum', 'deliverNum', 'owingNum'] },
  );
  const goods = [...skusOf].map(([styleId, { rows: skus, ...nums }]) => {
    // Only the style is wanted here, so colour and size stay empty.
    const { style } = skuNames(set, { styleId, colorId: '', sizeId: '' });
    const { id, code, name, fileid: fileId } = style;
    return { id, code, name, fileId, special: 0, ...nums, skus };
  });
  const names = billNames(set, bill);
  const lockInvDisOpId = marks.lockedBy ?? '';
  return {
    id: bill.id,
    billNo: bill.billno,
    ver: bill.version,
    proDate: bill.prodate,
    createoptime: bill.createdAt,
    dwId: bill.partnerId,
    dwName: names.partner,
    invId: bill.shopId,
    deliverInvId: stockShopId,
    shopName: names.shop,
    addr: String(bill.extra['addr'] ?? set.table(partners).find(bill.partnerId)?.addr ?? ''),
    remark: bill.remark,
    payFlag: payFlagOf(bookOf(set), bill),
    printFlag: marks.printCount ? 1 : 0,
    lockFlag: lockInvDisOpId ? 1 : 0,
    lockInvDisOpId,
    lockInvDisCode: lockInvDisOpId,
    lockInvDisName: nameOf(set, staff, lockInvDisOpId),
    deliverNum: sumRows(lines, 'delivered'),
    owingNum: sumRows(lines, 'open'),
    spuDetails: [...goods, ...(bill.kind === saleOrderKind ? owedCharges(set, bill) : [])],
  };
}

/**
 * Locking and unlocking share this check, so nobody can release or take over a colleague's lock.
 * That case is a normal answer with a message, and the mark stays as it was.
 */
const changeLock = (call: Call, billId: Id, lockedBy: string) => {
  requireRight(call, permissionMap.sendGoods.send);
  const book = bookOf(call.set);
  const bill = book.getValid(billId, saleKind, saleOrderKind);
  if (isLockedByOthers(call, bill)) return { data: { lockedMsg: lockedMessage(call.set, bill) } };
  book.mark(bill.id, { lockedBy }, authorOf(call));
  return { data: {} };
};

export const owedBillAnswers = [
  answer(owedGoodsOps.bills, (params, call) => {
    const { set, session } = call;
    const { deliverInvId } = params.jsonParam ?? {};
    const book = bookOf(set);
    const kind = owingKind(set);
    const linesOf = trackedLines(book);
    const rows = book
      .validBills(kind)
      .filter(isListedFor(call, kind))
      .flatMap((bill) => {
        // A bill whose goods are all delivered gives no row, even if it is an order with open
        // charges.
        const lines = linesOf(bill).filter(({ open }) => Number(open) > 0);
        return lines.length ? [owedBill(call, bill, lines, deliverInvId)] : [];
      });
    // Charges are skipped, because their ids belong to the special goods and not to the styles.
    const hasStyle = ({ spuDetails }: OwedBill, test: (style: OwedBill['spuDetails'][number]) => boolean) =>
      spuDetails.some((style) => !style.special && test(style));
    const isExact = Number(params.jsonParam?.styleMatchExact) === 1;
    const isMine = ({ lockInvDisOpId }: OwedBill) => lockInvDisOpId === session.login.staffId;
    const lockTests: Record<LockQuery, (row: OwedBill) => boolean> = {
      [LockQuery.unlocked]: ({ lockFlag }) => !lockFlag,
      [LockQuery.bySelf]: isMine,
      // The flag must be tested too, since an unlocked bill also has a holder id that differs from
      // the user's.
      [LockQuery.byOthers]: (row) => row.lockFlag === 1 && !isMine(row),
    };
    return pageOf(rows, params, {
      fields: { shopId: 'invId', billIds: 'id', optime: 'createoptime' },
      filters: {
        // Whole ids are compared, so 1 does not find style 10.
        styleIds: (row, ids) => hasStyle(row, ({ id }) => ids.split(',').includes(id)),
        styleNameLike: (row, text) =>
          hasStyle(row, ({ code, name }) =>
            [code, name].some((held) => (isExact ? held === text : containsText(held, text))),
          ),
        brandId: (row, brandId) =>
          hasStyle(row, ({ id }) => {
            const { style } = skuNames(set, { styleId: id, colorId: '', sizeId: '' });
            return style.brandid === brandId;
          }),
        // One shared label is enough: a search for 3,5 finds a bill labelled 5,8.
        labelIds: ({ id }, ids) => {
          const tags = String(book.get(id).extra['labelIds'] ?? '').split(',');
          return ids.split(',').some((tag) => tags.includes(tag));
        },
        relatedDeliverId: ({ id }, staffId) => book.get(id).staffId === staffId,
        // The query may arrive as text, and a value without a test lets the row pass.
        lockQueryType: (row, query) => lockTests[Number(query) as LockQuery]?.(row) ?? true,
        deliverFlag: ({ deliverNum }, flag) =>
          Number(flag) === DeliveredPart.some ? Number(deliverNum) > 0 : Number(deliverNum) === 0,
      },
      ignores: ['deliverInvId', 'styleMatchExact'],
      sums: ['owingNum'],
      order: newestFirst,
    });
  }),
  answer(owedGoodsOps.lock, ({ jsonParam }, call) =>
    changeLock(call, jsonParam.billId, call.session.login.staffId),
  ),
  answer(owedGoodsOps.unlock, ({ jsonParam }, call) => changeLock(call, jsonParam.billId, '')),
];
