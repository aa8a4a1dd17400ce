/*
 * Answers the sales reports by shop, department, style, date, customer, clerk and supplier. Each
 * entry tells `salesReport` how to find the group of a sales line (`by`) and how to turn the
 * summed group into a row (`row`), and lists the fields to search, to add up and to treat as
 * amounts. Lookups that serve the whole report, such as the stock or the tree of departments, are
 * prepared in `groups` before the two functions are returned. Reports by style and supplier leave
 * out charges, so their money can be lower than that of the others.
 */
import {
  type CustomerSales,
  DateGroup,
  type DateSales,
  type DepartmentSales,
  type ProviderSales,
  type ShopSales,
  type StaffSales,
  type StyleSales,
  saleSumOps,
} from '@client/contract/saleSums';
import { isGoods } from '../../book/tradeLines';
import { firstPictureUrl } from '../../core/addresses';
import { nameOf } from '../../core/names';
import { units } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';
import { shops, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { departmentsOfShop } from '../../seed/trees';
import { dictionaries } from '../../seed/userData';
import { methodFields, paidOnBillsOf } from './receivedByMethod';
import { customerName } from './reportRows';
import { salesReport } from './salesReport';
import { stockPieces } from './stockPieces';

/** The length of the part of a date that a group has in common. */
const dateLength: Record<string, number> = { [DateGroup.year]: 4, [DateGroup.month]: 7 };

/**
 * The names in `sums`, `amounts` and `search` are fields of the finished rows, so renaming a field
 * in `row` means renaming it there too.
 */
export const saleSumAnswers = [
  salesReport(saleSumOps.byShop, {
    groups: (_, { set }) => ({
      by: ({ shopId }) => shopId,
      // Figures named taken are before returns, `num` and `total` after them: 5 pieces sold and 2
      // returned give num 5, backnum 2 and totalnum 3.
      row: (invid, sales): ShopSales => ({
        invid,
        invname: nameOf(set, shops, invid),
        num: sales.takenNum,
        totalmoney1: sales.takenSum,
        backnum: sales.backNum,
        backmoney: sales.backSum,
        totalnum: sales.num,
        actualmoney: sales.total,
      }),
    }),
    search: { invname: ['invname'] },
    sums: ['num', 'totalmoney1', 'backnum', 'backmoney', 'totalnum', 'actualmoney'],
    amounts: ['totalmoney1', 'backmoney', 'actualmoney'],
  }),

  salesReport(saleSumOps.byDepartment, {
    // Shows one level of the tree of departments at a time. The page goes down a level by sending
    // the id of a department as parentDepId.
    groups({ parentDepId }, { set }) {
      // Without a parent the report starts at the top, which the empty id stands for.
      const parent = String(parentDepId || '');
      /** By shop, the department below the parent that the shop belongs to, or the shop itself. */
      const children = new Map(
        set
          .table(shops)
          .all()
          .map((shop) => {
            // The path to the shop, from the top downwards, headed by an entry for the top itself.
            // That entry lets the search below treat the top like any other parent.
            const departments = [{ id: '', name: '' }, ...departmentsOfShop(set, shop)];
            const place = departments.findIndex(({ id }) => id === parent);
            // For a shop in B within A, the parent '' gives A, A gives B, and B, being the last,
            // gives the shop itself. A parent that is not on the path gives undefined, so the shop
            // does not belong to this level.
            return [shop.id, place < 0 ? undefined : (departments[place + 1] ?? shop)];
          }),
      );
      return {
        by: ({ shopId }) => children.get(shopId)?.id,
        row(id, sales): DepartmentSales {
          // All shops of a group lead to the same child, so the first line is enough to find it.
          const { shopId } = sales.rows[0];
          // Cannot be missing here, since a line without a child has no group.
          const child = children.get(shopId)!;
          // Compares the objects and not their ids, which works as long as the table hands out the
          // same object from all() and get().
          const isShop = child === set.table(shops).get(shopId);
          // A shop keeps the parent as its department, while a department has no shopId. This
          // tells the two kinds of row apart.
          return {
            shopId: isShop ? id : '',
            depId: isShop ? parent : id,
            depName: child.name,
            saleNum: sales.takenNum,
            saleSum: sales.takenSum,
            backNum: sales.backNum,
            backSum: sales.backSum,
            actualSaleNum: sales.num,
            actualSaleSum: sales.total,
          };
        },
      };
    },
    search: { depName: ['depName'] },
    ignores: ['parentDepId'],
    sums: ['saleNum', 'saleSum', 'backNum', 'backSum', 'actualSaleNum', 'actualSaleSum'],
    amounts: ['saleSum', 'backSum', 'actualSaleSum'],
  }),

  salesReport(saleSumOps.byStyle, {
    groups(params, call) {
      const { set, origin } = call;
      // Counted once for the whole report and then looked up per row. Without a key function the
      // pieces are found by the id of the style.
      const piecesOf = stockPieces(call, params);
      const seasons = dictionaries(set).sql_matseason;
      return {
        // Charges have no style, and the lookup in `row` needs one.
        by: (line) => (isGoods(line) ? line.styleId : undefined),
        row(styleid, sales): StyleSales {
          const { code, name, fileid, season, dwid, unit } = set.table(styles).get(styleid);
          return {
            styleid,
            mat_code: code,
            mat_name: name,
            allfileid: fileid,
            mat_fileidSigned: firstPictureUrl(origin, fileid),
            salenum: sales.takenNum,
            backnum: sales.backNum,
            num: sales.num,
            mat_money: sales.total,
            invnum: piecesOf(styleid),
            season: seasons.find(({ id }) => id === season)?.name ?? '',
            providerid: nameOf(set, partners, dwid),
            styleUnitName: nameOf(set, units, unit),
          };
        },
      };
    },
    search: { stylename: ['mat_code', 'mat_name'] },
    sums: ['num', 'mat_money'],
    amounts: ['mat_money'],
    providers: ['providerid'],
  }),

  salesReport(saleSumOps.byDate, {
    groups: ({ groupType }) => ({
      // A year takes the first 4 characters of the date and a month the first 7. Any other
      // groupType finds no length, and slice with an undefined end keeps the full day.
      by: ({ prodate }) => prodate.slice(0, dateLength[String(groupType)]),
      row: (groupDate, sales): DateSales => ({
        groupDate,
        salenum: sales.takenNum,
        saleSum: sales.takenSum,
        backnum: sales.backNum,
        backSum: sales.backSum,
        num: sales.num,
        mat_money: sales.total,
      }),
    }),
    ignores: ['groupType'],
    sums: ['salenum', 'saleSum', 'backnum', 'backSum', 'num', 'mat_money'],
    amounts: ['saleSum', 'backSum', 'mat_money'],
    hasDates: true,
  }),

  salesReport(saleSumOps.byCustomer, {
    groups: (_, { set }) => ({
      // Sales without a customer share the empty id and form one row, which `customerName` gives a
      // wording of its own.
      by: ({ partnerId }) => partnerId,
      // Payments are not among the summed figures of the lines, so they are derived from the lines
      // of the group, which `sales.rows` still holds.
      row: (id, sales): CustomerSales => ({
        id,
        dwname: customerName(set, id),
        num: sales.takenNum,
        backnum: sales.backNum,
        backmoney: sales.backSum,
        actualnum: sales.num,
        totalmoney: sales.total,
        ...paidOnBillsOf(set, sales.rows),
      }),
    }),
    search: { dwxxname: ['dwname'] },
    sums: ['num', 'backnum', 'backmoney', 'actualnum', 'totalmoney', 'paysum', ...methodFields],
    amounts: ['backmoney', 'totalmoney', 'paysum', ...methodFields],
  }),

  salesReport(saleSumOps.byStaff, {
    groups: (_, { set }) => ({
      by: ({ staffId }) => staffId,
      // The shop shown is the one to which the clerk is assigned, even if the sales were made in
      // another. An id that is not in the table of staff is tolerated here.
      row: (id, sales): StaffSales => ({
        id,
        name: nameOf(set, staff, id),
        invname: nameOf(set, shops, set.table(staff).find(id)?.depid),
        backnum: sales.backNum,
        backmoney: sales.backSum,
        actualnum: sales.num,
        totalmoney: sales.total,
        ...paidOnBillsOf(set, sales.rows),
      }),
    }),
    search: { staffname: ['name'] },
    sums: ['actualnum', 'totalmoney', 'backnum', 'backmoney'],
    amounts: ['backmoney', 'totalmoney', 'paysum', ...methodFields],
  }),

  salesReport(saleSumOps.byProvider, {
    groups: (_, { set }) => ({
      // The line itself does not name the supplier, so it is taken from the style. Charges must be
      // sorted out first, as they have no style to look up.
      by: (line) => (isGoods(line) ? set.table(styles).get(line.styleId).dwid : undefined),
      // Styles without a supplier are gathered under the empty id and get a wording instead of a
      // blank name.
      row: (styledwid, sales): ProviderSales => ({
        styledwid,
        providername: nameOf(set, partners, styledwid) || set.say(['未选厂商', 'No supplier']),
        salenum: sales.takenNum,
        backnum: sales.backNum,
        totalnum: sales.num,
        totalmoney: sales.total,
      }),
    }),
    search: { dwxxname: ['providername'] },
    sums: ['salenum', 'backnum', 'totalnum', 'totalmoney'],
    amounts: ['totalmoney'],
    providers: ['providername', 'styledwid'],
  }),
];
