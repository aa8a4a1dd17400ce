/*
 * Answers the requests of the customer screens: the list, the form, bill addresses, tags and sales
 * statistics. Stored partner records supply the plain fields, while balances, points and last
 * dates are derived from the book on each request and never written back here. The list and form
 * go through recordAnswers, which receives the table, the rights and the functions that build a
 * row or a form. The statistics start from one selection of a customer's sales lines and then sum,
 * count or group it. Address changes pass the edit right first and then write to the partners
 * table.
 */
import { type CustomerRecord, type CustomerRow, customerOps } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { PartnerKind } from '@client/contract/values';
import dayjs from 'dayjs';
import { partnerBalances } from '../../book/balances';
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import { isInScope } from '../../book/ledger';
import { paymentsReceived } from '../../book/money';
import { partnerPoints } from '../../book/points';
import { averageSale, isGoods, salesLines, type TradeLine } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { recordAnswers } from '../../core/recordAnswers';
import { hiddenFields, requireRight } from '../../core/rights';
import { flattened, listOf } from '../../core/selectRows';
import { filterRows, sumGroups, sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import { goodsClasses, priceTypes } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';
import { shops, staff } from '../../seed/organisation';
import { customerCategories, newPartner, partners } from '../../seed/partners';
import {
  addressesOf,
  batchEditAnswer,
  completeForm,
  customPropTexts,
  type StoredPartner,
  withBillAddress,
  withoutAddress,
} from './partnerForms';

const rights = permissionMap.basicMessage.customer;

/** The choice that leaves the price to the system's default. */
const DEFAULT_PRICE = '9';

/**
 * Matches by sid, so a lookup by id would not do here. The default choice is answered before the
 * dictionary is searched, and a price type that the dictionary lacks gives an empty name.
 */
const priceTypeName = (set: AccountSet, pricetype: string) =>
  pricetype === DEFAULT_PRICE
    ? set.say(['默认价格', 'Default price'])
    : (set
        .table(priceTypes)
        .all()
        .find(({ sid }) => sid === pricetype)?.name ?? '');

/** The shops whose debtors a request lists. They need not be customers of these shops. */
function debtorsOf(params: object): { shopid?: string } | undefined {
  const { debtFlag, shopid } = flattened(params) as { debtFlag?: string; shopid?: string };
  return debtFlag === '1' ? { shopid } : undefined;
}

/**
 * Builds a row for each customer before any search or filter applies. Balances, points, last
 * payments and last bills are prepared once ahead of the loop, so that a row needs only lookups by
 * partner id instead of its own pass through the book.
 */
function listed(set: AccountSet, params: object): CustomerRow[] {
  const book = bookOf(set);
  const debtScope = debtorsOf(params);
  // Without debtFlag "1" the scope is undefined and the balances are not narrowed. With it, the
  // shop limits the balance itself, so lastbalance in the row is the figure that the debtFlag
  // filter tests later.
  const balanceOf = partnerBalances(book, debtScope && isInScope(debtScope));
  const pointsOf = partnerPoints(set);
  const lastPaid = new Map<string, string>();
  for (const { bill, prodate } of paymentsReceived(book)) {
    // Dates are compared as text, and a missing entry counts as the lowest, so the first payment
    // always enters the map. Payments may come in any order; the latest date remains.
    if (prodate > (lastPaid.get(bill.partnerId) ?? '')) lastPaid.set(bill.partnerId, prodate);
  }
  // A later entry replaces an earlier one with the same key, so each partner keeps the bill that
  // stands last in validBills. The result depends on the order of that list.
  const lastBill = new Map(book.validBills(saleKind).map((bill) => [bill.partnerId, bill]));
  return set
    .table(partners)
    .all()
    .filter(({ dwxzcode }) => dwxzcode === PartnerKind.customer)
    .map((partner) => {
      // A customer with no valid sale has no entry, and lastBuyDays stays empty. That differs from
      // "0", which means less than one full day: a sale 36 hours ago gives "1", because diff drops
      // the fraction.
      const last = lastBill.get(partner.id);
      return {
        id: partner.id,
        dwname: partner.name,
        phone: partner.phone,
        priceType: partner.pricetype,
        priceTypeName: priceTypeName(set, partner.pricetype),
        discount: partner.discount,
        lastbalance: balanceOf(partner.id),
        totalscore: pointsOf(partner),
        shopId: partner.invid,
        shopname: nameOf(set, shops, partner.invid),
        sellerid: partner.sellerid,
        sellername: nameOf(set, staff, partner.sellerid),
        typeid: partner.typeid,
        typename: nameOf(set, customerCategories, partner.typeid),
        createoptime: partner.createoptime,
        lastBuyDays: last ? String(dayjs().diff(last.prodate, 'day')) : '',
        lastPaidDate: lastPaid.get(partner.id) ?? '',
        special: partner.special,
        xpUserFlag: partner.openid ? '1' : '0',
        addr: partner.addr,
        delflag: partner.delflag,
        namepy: partner.namepy,
      };
    });
}

/**
 * All statistics below take their lines from here, so they agree on which sales belong to the
 * customer and shop. Restricting to goods or to a period is left to the caller.
 */
const salesTo = (set: AccountSet, { clientId, shopId }: { clientId: string; shopId?: string }) =>
  salesLines(bookOf(set))
    .filter(({ partnerId }) => partnerId === clientId)
    .filter(isInScope({ shopid: shopId }));

/**
 * A bill has one line per article, so the ids are made unique first: lines of bills A, A and B
 * count as 2.
 */
const billCount = (lines: TradeLine[]) => new Set(lines.map(({ billId }) => billId)).size;

/** One value per month, the last six months in order. */
const perMonth = (lines: TradeLine[], figure: (lines: TradeLine[]) => string) =>
  Array.from({ length: 6 }, (_, index) => {
    // Index 0 is five months back and index 5 is the current month: in June the list runs from
    // January to June. A month without sales still gets its entry, with the figure of an empty
    // list.
    const month = dayjs()
      .subtract(5 - index, 'month')
      .format('YYYY-MM');
    return { month, value: figure(lines.filter(({ prodate }) => prodate.startsWith(month))) };
  });

/** Pieces by style category, in descending order. */
function piecesByClass(set: AccountSet, lines: TradeLine[]) {
  // Groups by the category's name and not its id, so categories that share a name are added
  // together.
  const groups = sumGroups(lines.filter(isGoods), {
    by: ({ styleId }) => nameOf(set, goodsClasses, set.table(styles).get(styleId).classid),
    sum: ['num'],
  });
  // The sums are compared as numbers, since as text "9" would come before "10".
  return [...groups]
    .map(([className, { num }]) => ({ className, salenum: num }))
    .sort((a, b) => Number(b.salenum) - Number(a.salenum));
}

export const customerAnswers = [
  ...recordAnswers<StoredPartner, CustomerRow, CustomerRecord>(customerOps, {
    table: partners,
    rights,
    listed,
    amounts: { lastbalance: 'show_customer_balance' },
    // Depends on the request because shopid has two meanings. In a debtor list it has already
    // narrowed the balances in listed, so the filter here lets each row pass; otherwise the
    // customer's own shop must be among the ids, as shop 3 is in "3,5".
    selection: (params) => ({
      search: { dwname: ['dwname', 'phone'], name: ['dwname', 'phone'], extCity: ['addr'] },
      fields: { prodate: 'createoptime' },
      filters: {
        // A customer without a shop belongs to all.
        shopid: ({ shopId }, ids) =>
          Boolean(debtorsOf(params)) || shopId === '0' || ids.split(',').includes(shopId),
        // Debt is a negative balance: with flag "1", -50 stays while 0 and 20 drop out. Any other
        // flag keeps every row.
        debtFlag: ({ lastbalance }, flag) => flag !== '1' || Number(lastbalance) < 0,
      },
      sums: ['lastbalance'],
    }),
    // The order of the spreads matters. The two defaults stand before the record, so stored values
    // replace them; what follows the record wins over it, such as the freshly computed balance and
    // address list. Customers 7 and 9 below this one make childDwxx "[7,9]".
    form: (customer, set) => ({
      dwxxextendPhonePrefix: '',
      dwxxLinkmanList: [],
      ...customer,
      ...customPropTexts(set, customer),
      otherAddress: addressesOf(customer),
      show_pricetype: priceTypeName(set, customer.pricetype),
      pk: customer.id,
      nameshort: customer.name,
      show_invid: nameOf(set, shops, customer.invid),
      show_sellerid: nameOf(set, staff, customer.sellerid),
      show_typeid: nameOf(set, customerCategories, customer.typeid),
      childDwxx: `[${filterRows(set.table(partners).all(), { superid: customer.id }).map(({ id }) => id)}]`,
      show_superid: nameOf(set, partners, customer.superid),
      lastbalance: partnerBalances(bookOf(set))(customer.id),
    }),
    derived: completeForm,
    blank: (set) => newPartner(set, PartnerKind.customer),
  }),

  answer(customerOps.categories, (params, { set }) =>
    listOf(set.table(customerCategories).all(), params, { search: { name: ['name'] } }),
  ),
  answer(customerOps.billAddress, ({ jsonParam: { dwId } }, { set }) => ({
    data: { val: set.table(partners).get(String(dwId)).addr },
  })),
  answer(customerOps.saveBillAddress, ({ jsonParam }, call) => {
    requireRight(call, rights.edit);
    const customer = call.set.table(partners).get(jsonParam.dwId);
    // The change contains addr alone or addr together with the address list, which keeps the
    // default entry and addr the same text.
    call.set.table(partners).change(customer.id, withBillAddress(customer, jsonParam));
    return {};
  }),
  answer(customerOps.removeBillAddress, ({ jsonParam: { dwId, addrId } }, call) => {
    requireRight(call, rights.edit);
    const customer = call.set.table(partners).get(dwId);
    // When the default address goes, the first remaining one supplies addr; when none remains,
    // addr becomes empty.
    call.set.table(partners).change(dwId, withoutAddress(customer, addrId));
    return {};
  }),

  batchEditAnswer,
  answer(customerOps.balanceAndScore, ({ dwid }, { set }) => ({
    balance: partnerBalances(bookOf(set))(dwid),
    score: partnerPoints(set)(set.table(partners).get(dwid)),
    pricetype: set.table(partners).get(dwid).pricetype,
  })),
  answer(customerOps.ticketInfo, ({ dwid, epid }, { set, origin }) => {
    // A stored openid decides between the two shapes, by the same test as xpUserFlag in the list.
    // Without one, the answer carries the address for binding, which names both the company and
    // the customer.
    const { openid, name } = set.table(partners).get(dwid);
    return {
      data: openid
        ? { flag: 1, nickName: name, headImgUrl: '', ebUserShopId: dwid }
        : { flag: 0, callbackUrl: `${origin}/amktweb/bindTicket?epid=${epid}&dwid=${dwid}`, bindCode: dwid },
    };
  }),

  answer(customerOps.figures, ({ prodate1, prodate2, ...client }, call) => {
    // Counts goods lines only, whereas the monthly answers below take every sales line of the
    // customer, so their totals need not match these.
    const lines = salesTo(call.set, client).filter(isGoods).filter(isInScope({ prodate1, prodate2 }));
    const figures = {
      outNum: sumRows(lines, 'takenNum'),
      backNum: sumRows(lines, 'backNum'),
      backMoney: sumRows(lines, 'backSum'),
      avgPrice: averageSale(lines),
    };
    // Both money figures hang on one right; the piece counts are not subject to it.
    const hidden = hiddenFields(call, {
      backMoney: 'salesshowmoney',
      avgPrice: 'salesshowmoney',
    });
    return withoutHidden(figures, hidden);
  }),
  answer(customerOps.monthlyMoney, (client, { set }) => ({
    unit: set.say(['元', 'yuan']),
    dataList: perMonth(salesTo(set, client), (lines) => sumRows(lines, 'total')).map(({ month, value }) => ({
      month,
      monthMoney: value,
    })),
  })),
  answer(customerOps.monthlyCount, (client, { set }) => ({
    unit: set.say(['次', 'visits']),
    dataList: perMonth(salesTo(set, client), (lines) => String(billCount(lines))).map(({ month, value }) => ({
      month,
      count: Number(value),
    })),
  })),
  answer(customerOps.classPreference, (params, { set }) => ({
    dataList: piecesByClass(set, salesTo(set, params)),
  })),
  answer(customerOps.chartList, (params, { set }) => ({
    dataList: piecesByClass(set, salesTo(set, { clientId: String(params['clientId']) })).map(
      ({ className, salenum }) => ({ name: className, value: salenum }),
    ),
  })),
  answer(customerOps.tags, ({ clientId }, { set }) => {
    const { special, typeid } = set.table(partners).get(clientId);
    // Uses find because a customer may have no category; the category tag is then left out instead
    // of failing the request.
    const type = set.table(customerCategories).find(typeid);
    return {
      tagList: [
        ...(type ? [type] : []),
        ...(special === '1' ? [{ id: '99', name: set.say(['特殊客户', 'Special customer']) }] : []),
      ],
    };
  }),
];
