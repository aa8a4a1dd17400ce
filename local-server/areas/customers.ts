/*
 * Answers the client's requests about customers: the list, the form, bulk edits, and figures and
 * charts drawn from their sale bills. Customers are rows of the partners table, which holds other
 * kinds too, so the list filters by kind. The general record operations come from `recordAnswers`,
 * set up here with the list, the form and the derived fields. The statistics start from `billsOf`,
 * which leaves out invalid bills, and then sum by period, month or category. Balances are computed
 * from the account set on request and are not read from the partner.
 */
import { type CustomerRecord, type CustomerRow, customerOps } from '@client/contract/customers';
import { PartnerKind } from '@client/contract/values';
import dayjs from 'dayjs';
import type { AccountSet } from '../core/AccountSet';
import { answer } from '../core/answer';
import { amount, sumOf } from '../core/numbers';
import { recordAnswers, storedFields } from '../core/recordAnswers';
import { searchKey } from '../core/searchKey';
import { listOf } from '../core/selectRows';
import type { Table } from '../core/Table';
import { goodsClasses, priceTypes } from '../seed/dictionaries';
import { styles } from '../seed/goods';
import { shops, staff } from '../seed/organisation';
import { customerCategories, newPartner, type Partner, partners } from '../seed/partners';
import { balances, type SaleBill, saleBills } from '../seed/trade';

/** A customer's form has fields that only the form knows; they are kept beside the partner's own. */
type Customer = Partner & Partial<Omit<CustomerRecord, keyof Partner>>;

/**
 * Gives an empty text for an id without a row, so an unset shop, seller or category does not fail
 * the whole answer.
 */
const nameIn = (table: Table<{ id: string; name: string }>, id: string) => table.find(id)?.name ?? '';

function listed(set: AccountSet): CustomerRow[] {
  // Computed once for the whole list instead of once per customer. The `!` further down relies on
  // it having an entry for each customer.
  const open = balances(set);
  const lastBill = new Map<string, SaleBill>();
  // A later bill replaces an earlier one of the same customer, so the last valid bill in table
  // order remains.
  for (const bill of set.table(saleBills).all()) if (bill.invalidflag !== '1') lastBill.set(bill.dwid, bill);
  return set
    .table(partners)
    .all()
    .filter(({ dwxzcode }) => dwxzcode === PartnerKind.customer)
    .map((partner) => {
      // Undefined for a customer without a valid bill; the days since the last purchase and its
      // date are then empty, not 0.
      const last = lastBill.get(partner.id);
      return {
        id: partner.id,
        dwname: partner.name,
        phone: partner.phone,
        priceType: partner.pricetype,
        priceTypeName:
          set
            .table(priceTypes)
            .all()
            .find(({ sid }) => sid === partner.pricetype)?.name ?? '',
        discount: partner.discount,
        lastbalance: open.get(partner.id)!,
        totalscore: partner.score,
        shopId: partner.invid,
        shopname: nameIn(set.table(shops), partner.invid),
        sellerid: partner.sellerid,
        sellername: nameIn(set.table(staff), partner.sellerid),
        typeid: partner.typeid,
        typename: nameIn(set.table(customerCategories), partner.typeid),
        createoptime: partner.createoptime,
        lastBuyDays: last ? String(dayjs().diff(last.prodate, 'day')) : '',
        lastPaidDate: last?.prodate ?? '',
        special: partner.special,
        xpUserFlag: partner.openid ? '1' : '0',
        addr: partner.addr,
        delflag: partner.delflag,
        namepy: partner.namepy,
      };
    });
}

/**
 * A shop id that is missing, empty or `0` means all shops, as `Number` makes it 0 or NaN.
 */
const billsOf = (set: AccountSet, { clientId, shopId }: { clientId: string; shopId?: string }) =>
  set
    .table(saleBills)
    .all()
    .filter(
      (bill) =>
        bill.dwid === clientId && bill.invalidflag !== '1' && (!Number(shopId) || bill.maininvid === shopId),
    );

/** One value per month, the last six months in order. */
const perMonth = (bills: SaleBill[], figure: (bills: SaleBill[]) => string) =>
  Array.from({ length: 6 }, (_, index) => {
    // Index 0 is five months back and index 5 the current month: in March the list runs from
    // October to March. dayjs moves a day that the target month lacks to that month's end, so no
    // month is skipped on the 31st.
    const month = dayjs()
      .subtract(5 - index, 'month')
      .format('YYYY-MM');
    // Dates are texts that begin with year and month, so a prefix test is enough. A month without
    // bills keeps its place, with the figure of an empty list.
    return { month, value: figure(bills.filter(({ prodate }) => prodate.startsWith(month))) };
  });

/** Pieces by the category of their style, the most first. */
function piecesByClass(set: AccountSet, bills: SaleBill[]) {
  // Keyed by name, so categories of the same name are counted together, and styles whose category
  // is not found share the empty name. Returned lines have negative numbers and lower the count: 5
  // sold and 2 returned give 3.
  const pieces = new Map<string, number>();
  for (const { styleId, num } of bills.flatMap(({ details }) => details)) {
    const name = nameIn(set.table(goodsClasses), set.table(styles).get(styleId).classid);
    pieces.set(name, (pieces.get(name) ?? 0) + Number(num));
  }
  // Sorted while the counts are still numbers; as texts, `9` would come before `10`.
  return [...pieces]
    .sort(([, a], [, b]) => b - a)
    .map(([className, num]) => ({ className, salenum: String(num) }));
}

export const customerAnswers = [
  ...recordAnswers<Customer, CustomerRow, CustomerRecord>(customerOps, {
    table: partners,
    listed,
    selection: {
      search: { dwname: ['dwname', 'phone'], name: ['dwname', 'phone'], extCity: ['addr'] },
      fields: { shopid: 'shopId', prodate: 'createoptime' },
      sums: ['lastbalance'],
    },
    // The order of the spread matters: the empty defaults come before the customer, so stored form
    // fields replace them, while the names and the balance come after and replace anything stored
    // under the same key.
    form: (customer, set) => ({
      dwxxextendPhonePrefix: '',
      otherAddress: customer.addr ? [{ id: '1', addr: customer.addr, defaultFlag: '1' }] : [],
      dwxxLinkmanList: [],
      ...customer,
      pk: customer.id,
      nameshort: customer.name,
      show_invid: nameIn(set.table(shops), customer.invid),
      show_sellerid: nameIn(set.table(staff), customer.sellerid),
      show_typeid: nameIn(set.table(customerCategories), customer.typeid),
      show_superid: nameIn(set.table(partners), customer.superid),
      lastbalance: balances(set).get(customer.id)!,
    }),
    // The form sends the name as `nameshort`. It is stored as `name`, and the search key is made
    // from the same text so that the two stay in step.
    derived: ({ nameshort, name }) => ({
      name: nameshort ?? name,
      namepy: searchKey(nameshort ?? name),
    }),
    blank: (set) => newPartner(set, PartnerKind.customer),
  }),

  answer(customerOps.categories, (params, { set }) => listOf(set.table(customerCategories).all(), params)),
  answer(customerOps.saveBillAddress, ({ jsonParam: { dwId, addr, setDefault } }, { set }) => {
    // The partner has one address, so only an address marked as default is written to it.
    if (setDefault) set.table(partners).change(dwId, { addr });
    return {};
  }),

  answer(customerOps.batchEdit, ({ jsonparam: { pks, type: _, ...fields } }, { set }) => {
    // `type` is taken out above so that it is not stored as a field of the partner; the remaining
    // fields go to each id in the comma-separated list.
    for (const id of pks.split(',')) set.table(partners).change(id, storedFields(fields));
    return {};
  }),
  answer(customerOps.balanceAndScore, ({ dwid }, { set }) => ({
    balance: balances(set).get(dwid),
    score: set.table(partners).get(dwid).score,
  })),
  answer(customerOps.ticketInfo, ({ dwid, epid }, { set, origin }) => {
    const { openid, name } = set.table(partners).get(dwid);
    // A partner with an `openid` counts as linked; any other gets the address for linking, with
    // its own id as the code.
    return {
      data: openid
        ? { flag: 1, nickName: name, headImgUrl: '', ebUserShopId: dwid }
        : { flag: 0, callbackUrl: `${origin}/amktweb/bindTicket?epid=${epid}&dwid=${dwid}`, bindCode: dwid },
    };
  }),

  answer(customerOps.figures, ({ prodate1 = '', prodate2 = '9999', ...client }, { set }) => {
    // Dates compare as text, both ends included. The defaults `''` and `'9999'` sort before and
    // after ordinary dates, so a missing end leaves the period open.
    const bills = billsOf(set, client).filter(({ prodate }) => prodate >= prodate1 && prodate <= prodate2);
    const lines = bills.flatMap(({ details }) => details);
    // The sign of the number separates sales from returns, line by line, so one bill can add to
    // both sides. Lines with 0 pieces belong to neither.
    const out = lines.filter(({ num }) => Number(num) > 0);
    const back = lines.filter(({ num }) => Number(num) < 0);
    const outNum = sumOf(out.map(({ num }) => num));
    const outMoney = sumOf(out.map(({ total }) => total));
    // Returns are shown as positive figures: -3 pieces become 3. The average covers the sold lines
    // only, so 300 for 4 pieces gives 75; without pieces it is 0 instead of a division by zero.
    // The count of bills includes those that hold only returns.
    return {
      outNum,
      outCount: String(bills.length),
      outMoney,
      backNum: amount(-Number(sumOf(back.map(({ num }) => num)))),
      backMoney: amount(-Number(sumOf(back.map(({ total }) => total)))),
      avgPrice: amount(Number(outNum) ? Number(outMoney) / Number(outNum) : 0),
    };
  }),
  answer(customerOps.monthlyMoney, (client, { set }) => ({
    unit: '元',
    dataList: perMonth(billsOf(set, client), (bills) => sumOf(bills.map(({ totalmoney }) => totalmoney))).map(
      ({ month, value }) => ({ month, monthMoney: value }),
    ),
  })),
  answer(customerOps.monthlyCount, (client, { set }) => ({
    unit: '次',
    dataList: perMonth(billsOf(set, client), (bills) => String(bills.length)).map(({ month, value }) => ({
      month,
      count: value,
    })),
  })),
  answer(customerOps.classPreference, (params, { set }) => ({
    dataList: piecesByClass(set, billsOf(set, { clientId: String(params['clientId']) })),
  })),
  answer(customerOps.chartList, (params, { set }) => ({
    dataList: piecesByClass(set, billsOf(set, { clientId: String(params['clientId']) })).map(
      ({ className, salenum }) => ({ name: className, value: salenum }),
    ),
  })),
  answer(customerOps.tags, ({ clientId }, { set }) => {
    const { special, typeid } = set.table(partners).get(clientId);
    // `find` allows for a customer whose category is unset or gone; the tag is then left out.
    const type = set.table(customerCategories).find(typeid);
    return {
      tagList: [...(type ? [type] : []), ...(special === '1' ? [{ id: '99', name: '特殊客户' }] : [])],
    };
  }),
];
