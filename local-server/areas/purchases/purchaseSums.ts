/*
 * Sums purchases and purchase orders by provider, class, brand, style or shop, and lists single
 * order lines. Lines from the book first pass through asked, which applies the shops and the
 * filters, and are then grouped, turned into rows and given to listOf for sums, order, paging and
 * hiding. Purchases go through purchasesBy and orders through groupedOrders, as purchases also
 * need a count of bills that cannot be added up from the groups. Figures are texts, so they are
 * turned into numbers for sorting.
 */
import {
  type ProviderReturnRow,
  type PurchaseFigures,
  type PurchaseGroupRow,
  type PurchaseOrderedRow,
  type PurchaseOrderFigures,
  type PurchaseOrderGroupRow,
  type PurchaseSkuRow,
  purchaseSumOps,
} from '@client/contract/purchaseSums';
import { type Bill, skuKey } from '../../book/Bill';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { type TrackedLine, trackedLines } from '../../book/progress';
import { isReportedFor } from '../../book/shopFilter';
import { isGoods, purchaseCount, purchaseLines, type TradeLine } from '../../book/tradeLines';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { hiddenFields, seesProviders } from '../../core/rights';
import {
  containsText,
  flattened,
  listOf,
  matchingRows,
  pagingOf,
  type Selection,
} from '../../core/selectRows';
import { type Group, sumGroups } from '../../core/sums';
import { brands, goodsClasses } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { shops } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { dictionaries } from '../../seed/userData';
import { styleFields } from '../reports/reportRows';

/**
 * What a line must have to be filtered by asked. Lines of purchases and of orders both fit, so one
 * set of filters serves them all.
 */
interface Bought {
  shopId: string;
  partnerId: string;
  styleId: string;
  prodate: string;
}

/** The lines of the shops that the user may see, and that pass the request's filters. */
function asked<Line extends Bought>(call: Call, lines: readonly Line[], params: object): Line[] {
  /** Charges and rounding have no style. */
  const styleOf = ({ styleId }: Line) => call.set.table(styles).find(styleId);
  // The request can name several ids: '3,5' lets through the styles with either. A line without a
  // style is compared as the text 'undefined', which is not an id, so it drops out.
  const byStyle = (field: keyof Style) => (line: Line, ids: string) =>
    ids.split(',').includes(String(styleOf(line)?.[field]));
  // The pages name the provider and the shop differently, hence two names for each. The name is
  // ignored because it searches the finished groups, whose names a line does not have yet.
  return matchingRows(lines.filter(isReportedFor(call)), params, {
    fields: {
      maindwid: 'partnerId',
      dwid: 'partnerId',
      shopid: 'shopId',
      invid: 'shopId',
      styleid: 'styleId',
    },
    filters: {
      classid: byStyle('classid'),
      brandid: byStyle('brandid'),
      season: byStyle('season'),
      // Code and name are joined, so one text finds either. Lines without a style never match.
      stylename: (line, text) => {
        const style = styleOf(line);
        return style !== undefined && containsText(`${style.code} ${style.name}`, text);
      },
    },
    ignores: ['name'],
  });
}

const notSet = ({ set }: Call) => set.say(['未设置', 'Not set']);
const searchOf = (params: object) => String(flattened(params)['name'] ?? '');

const FIGURES = ['num', 'takenNum', 'backNum', 'total', 'backSum'] as const;
type Purchases = Group<TradeLine, (typeof FIGURES)[number]>;

/**
 * For 8 pieces taken in and 2 returned, num is 6, asknum 8 and diffnum 2. The count needs the
 * lines themselves, as a bill with several lines is one purchase.
 */
const figuresOf = ({ num, takenNum, backNum, total, rows }: Purchases): PurchaseFigures => ({
  num,
  asknum: takenNum,
  diffnum: backNum,
  askcountnum: purchaseCount(rows),
  total,
});

interface PurchaseSelection<Row> extends Pick<Selection<Row>, 'fields' | 'hidden'> {
  /** Adds the charges and the rounding of the bills. */
  withCharges?: boolean;
}

/** Groups purchased goods, the largest quantity first. A bill that is in several groups counts once in the sums. */
function purchasesBy<Row extends PurchaseFigures & { name?: string }>(
  call: Call,
  params: object,
  by: (line: TradeLine) => string,
  rowOf: (id: string, purchases: Purchases) => Row,
  { hidden = [], withCharges, ...selection }: PurchaseSelection<Row> = {},
) {
  const purchases = purchaseLines(bookOf(call.set));
  // Charges and rounding have no style, so they are left out unless the caller asks for them.
  const lines = asked(call, withCharges ? purchases : purchases.filter(isGoods), params);
  // The row is built before the search, as the group's name is known only then. The lines are kept
  // beside it for the count of bills below.
  const groups = [...sumGroups(lines, { by, sum: FIGURES })]
    .map(([id, purchases]) => ({ row: rowOf(id, purchases), lines: purchases.rows }))
    .filter(({ row }) => containsText(row.name ?? '', searchOf(params)));
  // Only the paging goes on to listOf. The filters have already been applied to the lines, and the
  // rows lack most of the fields they need.
  const { sumrow, ...list } = listOf<Row>(
    groups.map(({ row }) => row),
    pagingOf(params),
    {
      ...selection,
      sums: ['num', 'asknum', 'diffnum', 'total'],
      hidden: [...hidden, ...hiddenFields(call, { total: 'purprice' } as const)],
      // The order goes by what was taken in, before returns: 8 taken and 6 returned comes ahead of
      // 7 taken. As texts, '9' would come before '10'.
      order: (a, b) => Number(b.asknum) - Number(a.asknum),
    },
  );
  // The count is made anew from the lines of all groups that matched. A bill with goods of two
  // brands counts 1 in each brand, and adding these up would give 2 where 1 is right.
  return {
    ...list,
    sumrow: { ...sumrow, askcountnum: purchaseCount(groups.flatMap((group) => group.lines)) },
  };
}

/**
 * Takes the grouping once and returns the function that answers requests. An empty group name is
 * shown as not set, so each row has a name.
 */
const groupedPurchases =
  (
    by: (line: TradeLine, call: Call) => string,
    groupName: (id: string, call: Call) => string,
    selection?: PurchaseSelection<PurchaseGroupRow>,
  ) =>
  (params: object, call: Call) =>
    purchasesBy<PurchaseGroupRow>(
      call,
      params,
      (line) => by(line, call),
      (id, purchases) => ({ id, name: groupName(id, call) || notSet(call), ...figuresOf(purchases) }),
      selection,
    );

/**
 * Without the right to see providers the name is '', which the callers that group by provider turn
 * into the text for not set. The figures stay visible, but not whose they are.
 */
const providerName = (id: string, call: Call) => (seesProviders(call) ? nameOf(call.set, partners, id) : '');

function skuRow(call: Call, purchases: Purchases): PurchaseSkuRow {
  const { set } = call;
  // The group is made by skuKey, so its lines share style, colour and size and the first can stand
  // for all. A group exists only because a line fell into it, so there is a first one.
  const [line] = purchases.rows;
  // Code and name are taken out because the row carries them as mat_code and mat_name.
  const { code, name, ...style } = styleFields(call, line.styleId);
  // The provider here is the one set on the style, which can differ from the one on the bills that
  // were summed.
  const { classid, brandid, season, marketdate, dwid } = set.table(styles).get(line.styleId);
  const { color, size } = skuNames(set, line);
  return {
    ...style,
    styleid: line.styleId,
    mat_code: code,
    mat_name: name,
    dw_name: nameOf(set, partners, dwid),
    mat_class: nameOf(set, goodsClasses, classid),
    mat_brand: nameOf(set, brands, brandid),
    mat_season: dictionaries(set).sql_matseason.find(({ id }) => id === season)?.name ?? '',
    marketdate: marketdate ?? '',
    mat_color: color,
    mat_size: size,
    ...figuresOf(purchases),
  };
}

type OrderedLine = TrackedLine & Bought & { bill: Bill };

/** The lines of purchase orders, with what has come and what is still to come. */
function orderedLines(call: Call, params: object): OrderedLine[] {
  const book = bookOf(call.set);
  const linesOf = trackedLines(book);
  const lines = book.validBills(purchaseOrderKind).flatMap((bill) => {
    const { shopId, partnerId, prodate } = bill;
    // Shop, partner and date belong to the order. They are copied to each line because asked
    // filters by them and the groups are formed by them.
    return linesOf(bill).map((line) => ({ ...line, bill, shopId, partnerId, prodate }));
  });
  return asked(call, lines, params);
}

const ORDER_FIGURES = ['num', 'delivered', 'open', 'terminated', 'total'] as const;

/**
 * Takes a single line as well as the sums of a group, as both have these five fields. That keeps
 * the detail list and the grouped lists alike.
 */
const orderFiguresOf = (line: Pick<OrderedLine, (typeof ORDER_FIGURES)[number]>): PurchaseOrderFigures => ({
  num: line.num,
  recvnum: line.delivered,
  restnum: line.open,
  cancelnum: line.terminated,
  total: line.total,
});

/**
 * Shared by the grouped lists and the detail list, so both sum the same figures and hide the total
 * under the same right, that of purchase orders.
 */
const orderSelection = (call: Call) => ({
  sums: ['num', 'recvnum', 'restnum', 'cancelnum', 'total'] as const,
  hidden: hiddenFields<keyof PurchaseOrderFigures>(call, { total: purchaseOrderKind.amounts }),
});

/**
 * The field both groups the lines and supplies the id that describe gets, so describe must look
 * the id up in the matching table.
 */
const groupedOrders =
  (
    field: 'styleId' | 'partnerId' | 'shopId',
    describe: (id: string, call: Call) => Omit<PurchaseOrderGroupRow, 'id' | keyof PurchaseOrderFigures>,
  ) =>
  (params: object, call: Call) => {
    const groups = sumGroups(orderedLines(call, params), { by: (line) => line[field], sum: ORDER_FIGURES });
    const rows = [...groups].map(([id, sums]): PurchaseOrderGroupRow => {
      const { name, ...others } = describe(id, call);
      return { id, name: name || notSet(call), ...others, ...orderFiguresOf(sums) };
    });
    // The name search is left to listOf here, over name and code. Unlike in purchasesBy, no count
    // of bills has to be made from the lines of the groups that match.
    return listOf(
      rows,
      { ...pagingOf(params), name: searchOf(params) },
      {
        ...orderSelection(call),
        search: { name: ['name', 'code'] },
        order: (a, b) => Number(b.num) - Number(a.num),
      },
    );
  };

/**
 * Class and brand are read from the style, which a charge lacks, so only the grouping by provider
 * asks for charges.
 */
export const purchaseSumAnswers = [
  answer(
    purchaseSumOps.byProvider,
    groupedPurchases(({ partnerId }) => partnerId, providerName, { withCharges: true }),
  ),
  answer(
    purchaseSumOps.byClass,
    groupedPurchases(
      ({ styleId }, { set }) => set.table(styles).get(styleId).classid,
      (id, { set }) => nameOf(set, goodsClasses, id),
    ),
  ),
  answer(
    purchaseSumOps.byBrand,
    groupedPurchases(
      ({ styleId }, { set }) => set.table(styles).get(styleId).brandid,
      (id, { set }) => nameOf(set, brands, id),
    ),
  ),
  answer(purchaseSumOps.byCode, (params, call) =>
    purchasesBy<PurchaseSkuRow & { name?: string }>(
      call,
      params,
      skuKey,
      (_, purchases) => skuRow(call, purchases),
      {
        // The names by which the page sorts.
        fields: { classid: 'mat_class', brandid: 'mat_brand', season: 'mat_season' },
        hidden: seesProviders(call) ? [] : ['dw_name'],
      },
    ),
  ),
  answer(purchaseSumOps.returnsByProvider, (params, call) => {
    // Keeps the lines with returned goods only, so providers without returns get no row.
    const lines = asked(call, purchaseLines(bookOf(call.set)), params).filter(
      ({ backNum }) => Number(backNum) > 0,
    );
    // Bills are counted through a Set: two returned lines of one bill count once.
    const rows = [...sumGroups(lines, { by: ({ partnerId }) => partnerId, sum: FIGURES })].map(
      ([id, { backNum, backSum, rows: returned }]): ProviderReturnRow => ({
        id,
        name: providerName(id, call) || notSet(call),
        backnum: backNum,
        backsum: backSum,
        backcount: String(new Set(returned.map(({ bill }) => bill)).size),
      }),
    );
    // The counts may be added up here, since a bill has one partner and so falls into one group
    // only.
    return listOf(
      rows,
      { ...pagingOf(params), name: searchOf(params) },
      {
        search: { name: ['name'] },
        sums: ['backnum', 'backsum', 'backcount'],
        hidden: hiddenFields(call, { backsum: 'purprice' }),
        order: (a, b) => Number(b.backnum) - Number(a.backnum),
      },
    );
  }),

  answer(
    purchaseSumOps.ordersByStyle,
    groupedOrders('styleId', (id, call) => styleFields(call, id)),
  ),
  answer(
    purchaseSumOps.ordersByProvider,
    groupedOrders('partnerId', (id, call) => ({ name: providerName(id, call) })),
  ),
  answer(
    purchaseSumOps.ordersByShop,
    groupedOrders('shopId', (id, { set }) => ({ name: nameOf(set, shops, id) })),
  ),
  answer(purchaseSumOps.orderDetail, (params, call) => {
    const rows = orderedLines(call, params).map((line): PurchaseOrderedRow => {
      const { bill } = line;
      const { code, name, ...style } = styleFields(call, line.styleId);
      const { color, size } = skuNames(call.set, line);
      return {
        ...style,
        id: line.id,
        billno: bill.billno,
        prodate: bill.prodate,
        providername: providerName(bill.partnerId, call),
        shopname: billNames(call.set, bill).shop,
        mat_code: code,
        mat_name: name,
        mat_color: color,
        mat_size: size,
        ...orderFiguresOf(line),
      };
    });
    return listOf(rows, pagingOf(params), {
      ...orderSelection(call),
      // The newest day comes first. Within a day, the higher line id does, compared as a number.
      order: (a, b) => b.prodate.localeCompare(a.prodate) || Number(b.id) - Number(a.id),
    });
  }),
];
