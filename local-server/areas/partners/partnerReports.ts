/*
 * Answers the list requests about what the user's customers have sold and still hold of goods
 * linked to the user's own, and about the user's own styles. For the customer reports, the books
 * of the customers' account sets are read, their colours and sizes are translated to the user's,
 * and the lines are then filtered, grouped and paged. Sales and stock take the same path and
 * differ only in the reader and in the figures that are summed. The exports at the end name the
 * same operations as the lists, so both get their rows from the same answers.
 */
import type { ListResult, Operation } from '@client/contract/operation';
import { PartnerReportTarget, partnerReportOps } from '@client/contract/partnerReports';
import { partnerOps } from '@client/contract/partners';
import { permissionMap } from '@client/contract/permissions';
import { type SkuIds, skuKey } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { stockOf } from '../../book/stock';
import { salesLines } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { rightsOf } from '../../core/rights';
import { containsText, listOf, matchingRows, pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { allRowsOf, type ExportTarget } from '../../exports/ExportTarget';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { replenishFigures } from '../replenish/replenishFigures';
import { customersOf, partnerIdOf } from './linkedCompanies';
import { relationsWith } from './partnerRelations';

/**
 * The array itself is a switch: `report` compares it by identity, so a copy with the same names
 * would read stock instead of sales.
 */
const SALES = ['takenNum', 'backNum', 'salesNum'] as const;
const STOCK = ['invNum'] as const;

/** What a customer has sold or holds of one colour and size, as the provider's own. */
interface PartnerLine extends Record<(typeof SALES)[number] | (typeof STOCK)[number], string> {
  /**
   * The user's own ids, after the translation from the customer's.
   */
  sku: SkuIds;
  /**
   * Empty on stock lines, whose reader gives no date.
   */
  prodate: string;
  /**
   * The id under which the user's set keeps the customer, not the customer's epid.
   */
  dwid: string;
  dwname: string;
  styleid: string;
  stylecode: string;
  stylename: string;
  fileid: string;
  classid: string;
  brandid: string;
  colorname: string;
  sizename: string;
}

/**
 * Spread first into each line, so a reader gives only the figures it has and the line is still
 * complete for summing.
 */
const NO_FIGURES = { takenNum: '0', backNum: '0', salesNum: '0', invNum: '0', prodate: '' };

/** The lines of all customers, for the goods that are linked to the user's. */
const linesOf =
  (read: (customer: AccountSet) => (SkuIds & Partial<typeof NO_FIGURES>)[]) =>
  (call: Call): PartnerLine[] => {
    const { set } = call;
    return customersOf(call).flatMap((customer) => {
      // Keyed by the customer's colour and size, and built once per customer, so that each line
      // needs one lookup. Several of the customer's keys may lead to the same own one.
      const own = new Map(relationsWith(set, customer, true).map((one) => [skuKey(one.partner), one.own]));
      const dwid = partnerIdOf(set, customer.profile.epid);
      const dwname = nameOf(set, partners, dwid);
      return read(customer).flatMap(({ styleId, colorId, sizeId, ...figures }) => {
        const sku = own.get(skuKey({ styleId, colorId, sizeId }));
        // Goods without a relation to the user's drop out here, since flatMap adds nothing for an
        // empty array.
        if (!sku) return [];
        const { style, color, size } = skuNames(set, sku);
        const { id, code, name, fileid, classid, brandid } = style;
        const goods = { styleid: id, stylecode: code, stylename: name, fileid, classid, brandid };
        // The order of the spreads matters: the figures must follow the zeros that they replace. A
        // stock line of 5 pieces ends with invNum '5' and the three sales figures at '0'.
        return [{ ...NO_FIGURES, ...figures, ...goods, sku, dwid, dwname, colorname: color, sizename: size }];
      });
    });
  };

/**
 * The `num` of a sales line becomes salesNum, the net figure beside the pieces sold and the pieces
 * returned.
 */
const soldLines = linesOf((customer) =>
  salesLines(bookOf(customer)).map(
    ({ styleId, colorId, sizeId, prodate, takenNum, backNum, num: salesNum }) => ({
      ...{ styleId, colorId, sizeId, prodate, takenNum, backNum, salesNum },
    }),
  ),
);

const heldLines = linesOf((customer) =>
  stockOf(bookOf(customer)).map(({ styleId, colorId, sizeId, num }) => ({
    ...{ styleId, colorId, sizeId, invNum: num },
  })),
);

/** The groups of a list: their key, and what a row shows of it. */
const groupings = {
  customer: {
    key: ({ dwid }: PartnerLine) => dwid,
    head: ({ dwid, dwname }: PartnerLine) => ({ id: dwid, dwname }),
  },
  style: {
    key: ({ styleid }: PartnerLine) => styleid,
    head: ({ styleid, stylecode, stylename, fileid }: PartnerLine) => ({
      ...{ id: styleid, stylecode, stylename, fileid },
    }),
  },
  sku: {
    // Made from the user's own ids, so the pieces of all customers meet in one row for each of the
    // user's colours and sizes.
    key: ({ sku }: PartnerLine) => skuKey(sku),
    head: ({ sku, colorname, sizename }: PartnerLine) => ({ id: skuKey(sku), colorname, sizename }),
  },
};

type Figure = (typeof SALES)[number] | (typeof STOCK)[number];

/** Filters the lines, and adds them up by group. A customer or style without any sales or stock is left out. */
const report = <Params extends object, Row extends object>(
  operation: Operation<Params, ListResult<Row>>,
  figures: readonly Figure[],
  by: keyof typeof groupings,
) =>
  answer(operation, (params, call) => {
    // The filter runs on single lines, before they are added up. A condition therefore changes the
    // sums of a group and not just which groups are shown.
    const lines = matchingRows(figures === SALES ? soldLines(call) : heldLines(call), params, {
      search: { dwname: ['dwname'], stylecodename: ['stylecode', 'stylename'] },
      fields: { upstyleid: 'styleid' },
    });
    const { key, head } = groupings[by];
    // Sums are texts and are compared with '0'. A customer with 3 sold and 3 returned has net
    // sales of 0 but stays in the list, because one figure other than 0 is enough.
    const rows = [...sumGroups(lines, { by: key, sum: figures }).values()]
      .filter((group) => figures.some((figure) => group[figure] !== '0'))
      .map((group) => ({
        ...head(group.rows[0]),
        ...Object.fromEntries(figures.map((figure) => [figure, group[figure]])),
      }));
    // The grouping is chosen by a name, so the compiler cannot tie the rows to `Row`. Whoever adds
    // a report must pick the grouping and figures that its row type asks for.
    return listOf(rows as Row[], pagingOf(params), { sums: figures as readonly string[] as never });
  });

/** The figures of the user's own goods on the partner network. */
const statisticsAnswer = answer(
  partnerOps.statistics,
  ({ prodate1, prodate2, dwid, codeOrName = '', ...params }, call) => {
    const { set } = call;
    const customerIds = customersOf(call).map((one) => partnerIdOf(set, one.profile.epid));
    // Cuts a time to its day, so that it compares as text with `prodate`: '2024-05-01 00:00:00'
    // becomes '2024-05-01'. Both days are part of the period, and a missing one leaves that side
    // open.
    const [first, last] = [prodate1, prodate2].map((time) => time?.slice(0, 10));
    // Pieces on the user's sale orders in the period, by style. Without a chosen customer, the
    // orders of all linked customers count and those of other partners don't.
    const ordered = sumGroups(bookOf(set).lines(saleOrderKind), {
      where: ({ partnerId, prodate }) =>
        (dwid ? partnerId === dwid : customerIds.includes(partnerId)) &&
        prodate >= (first ?? '') &&
        (!last || prodate <= last),
      by: ({ styleId }) => styleId,
      sum: ['num'],
    });
    // Made once for the whole list and then asked style by style. It gets neither the period nor
    // the customer, so these two change nothing but the ordered pieces.
    const figuresOf = replenishFigures(call, {}, 'style');
    const rows = set
      .table(styles)
      .all()
      .filter(
        ({ delflag, code, name }) =>
          delflag === '0' && [code, name].some((text) => containsText(text, codeOrName)),
      )
      .map(({ id, code, name, fileid, brandid, classid, season }) => {
        // Two figures share a name here: this salesNum leaves as accSalesNum, while the row's own
        // salesNum is the number ordered in the period, or '0' for a style without orders.
        const { invNum, availableInvNum, salesNum } = figuresOf(id);
        return {
          ...{ id, code, name, fileid, brandid, classid, season, invNum },
          availableNum: availableInvNum,
          salesNum: ordered.get(id)?.num ?? '0',
          accSalesNum: salesNum,
        };
      });
    // A user without the right to check stock gets both stock columns named as hidden, though the
    // rows are built with them.
    return pageOf(rows, params, {
      sums: ['invNum', 'availableNum', 'salesNum', 'accSalesNum'],
      hidden: rightsOf(call).includes(permissionMap.goodsManage.checkInv.id)
        ? []
        : ['invNum', 'availableNum'],
    });
  },
);

/**
 * A list by customer has its detail by style and the other way round, so list and detail add up
 * the same lines under a different key.
 */
export const partnerReportAnswers = [
  report(partnerReportOps.customerSales, SALES, 'customer'),
  report(partnerReportOps.customerSaleDetail, SALES, 'style'),
  report(partnerReportOps.customerStock, STOCK, 'customer'),
  report(partnerReportOps.customerStockDetail, STOCK, 'style'),
  report(partnerReportOps.styleSales, SALES, 'style'),
  report(partnerReportOps.styleSaleDetail, SALES, 'customer'),
  report(partnerReportOps.styleStock, STOCK, 'style'),
  report(partnerReportOps.styleStockDetail, STOCK, 'customer'),
  report(partnerReportOps.skuSales, SALES, 'sku'),
  report(partnerReportOps.skuStock, STOCK, 'sku'),
  statisticsAnswer,
];

const customerColumns: ExportTarget['columns'] = [['dwname', ['客户', 'Customer']]];
const styleColumns: ExportTarget['columns'] = [
  ['stylecode', ['款号', 'Style no.']],
  ['stylename', ['款名', 'Style name']],
];
const salesColumns: ExportTarget['columns'] = [
  ['takenNum', ['销售数', 'Sold'], 'number'],
  ['backNum', ['退货数', 'Returned'], 'number'],
  ['salesNum', ['净销售数', 'Net sales'], 'number'],
];
const stockColumns: ExportTarget['columns'] = [['invNum', ['库存', 'Stock'], 'number']];

/**
 * Only the four main lists can be exported; the details, the lists by colour and size and the
 * statistics have no target here.
 */
export const partnerReportExports: readonly ExportTarget[] = [
  {
    id: PartnerReportTarget.customerSales,
    title: ['客户销售', 'Sales by customer'],
    columns: [...customerColumns, ...salesColumns],
    load: allRowsOf(partnerReportOps.customerSales),
  },
  {
    id: PartnerReportTarget.customerStock,
    title: ['客户库存', 'Stock by customer'],
    columns: [...customerColumns, ...stockColumns],
    load: allRowsOf(partnerReportOps.customerStock),
  },
  {
    id: PartnerReportTarget.styleSales,
    title: ['商品销售', 'Sales by goods'],
    columns: [...styleColumns, ...salesColumns],
    load: allRowsOf(partnerReportOps.styleSales),
  },
  {
    id: PartnerReportTarget.styleStock,
    title: ['商品库存', 'Stock by goods'],
    columns: [...styleColumns, ...stockColumns],
    load: allRowsOf(partnerReportOps.styleStock),
  },
];
