/*
 * Answers the goods list. It first builds a row for every style with its price, stock, open
 * orders, sales and first purchase, each figure grouped once from the book and then looked up by
 * style id. Only then does listOf filter, sort, page and sum these rows, because filters such as
 * stock state or first purchase date need the computed figures. The rows it returns are finally
 * cut down to the fields of the list, with picture addresses added.
 */
import { type GoodsListFilter, type GoodsListRow, goodsOps } from '@client/contract/goods';
import { GoodsSearchLabel } from '@client/contract/selectMats';
import dayjs from 'dayjs';
import { bookOf } from '../../book/bookOf';
import { linesToDeliver } from '../../book/openLines';
import { shopFilter, stockShopFilter } from '../../book/shopFilter';
import { salesLines } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { pictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { minus } from '../../core/numbers';
import { isManager } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { dayText } from '../../core/times';
import { goodsClasses } from '../../seed/dictionaries';
import { type Style, styles } from '../../seed/goods';
import { stylePrice } from '../selectMats/stylePrice';
import { isListed } from './cloudBill';
import { matchesText, propertyFilters, sharesId } from './styleFilters';
import { colorDocsOf, firstPurchaseDates, ownShop } from './styleRecord';

function styleRows(call: Call, query: Partial<GoodsListFilter>) {
  const { set } = call;
  const book = bookOf(set);
  // A single style is always requested with a shop, yet must show the figures of the list that it goes into.
  const isByShop = !query.id || (set.param('sales_dresstyle_byshop') === '1' && !isManager(call));
  // Undefined means no choice of shops, which a missing shopId or "0" gives. A text such as "3,5"
  // is not a number, so it differs from 0 and is split into two ids.
  const shopIds = isByShop && Number(query.shopId ?? 0) !== 0 ? String(query.shopId).split(',') : undefined;
  const isSeen = shopFilter(call, shopIds);
  const holdsStock = stockShopFilter(call, shopIds);
  const days = query.selectSaleNum === '1' ? Number(query.dayFromNowForSaleNum) : 0;
  // Today counts as one of the days: with 7 days on 10 March, 6 are subtracted and sales from 4
  // March on count. Without a period the text stays empty, and as every date sorts after it, all
  // sales count.
  const firstDay = days
    ? dayText(
        dayjs()
          .subtract(days - 1, 'day')
          .toDate(),
      )
    : '';
  const by = ({ styleId }: { styleId: string }) => styleId;

  // Stock and open orders are limited by the shop that holds the stock, sales by the shop of the
  // line. The two can differ, hence the two filters.
  const stock = sumGroups(book.movements, {
    where: ({ shopId }) => holdsStock(shopId),
    by,
    sum: ['num'],
  });
  const sold = sumGroups(salesLines(book), {
    where: (line) => isSeen(line.shopId) && line.prodate >= firstDay,
    by,
    sum: ['num'],
  });
  const owed = sumGroups(linesToDeliver(book), {
    where: ({ bill }) => holdsStock(bill.stockShopId),
    by,
    sum: ['open'],
  });
  const firstPurchases = firstPurchaseDates(set);
  return set
    .table(styles)
    .all()
    .map((style) => {
      // A style without movements, open orders or sales has no group, so its figures fall back to
      // 0.
      const invnum = stock.get(style.id)?.num ?? '0';
      const ordernum = owed.get(style.id)?.open ?? '0';
      return {
        ...style,
        flag: style.delflag,
        price: stylePrice(set, style, undefined),
        invnum,
        ordernum,
        availableNum: minus(invnum, ordernum),
        saleNum: sold.get(style.id)?.num ?? '0',
        firstPurinDate: firstPurchases.get(style.id) ?? '',
      };
    });
}

type Row = ReturnType<typeof styleRows>[number];

/**
 * Begins with "&", as it continues the query of the picture address.
 */
const THUMBNAIL = '&thumbFlag=1&thumbType=h320';

function listRow(origin: string, row: Row): GoodsListRow {
  const { id, code, name, flag, fileid, price, invnum, availableNum, saleNum, ordernum } = row;
  const { marketdate, special, comboFlag } = row;
  const urls = fileid ? fileid.split(',').map((fileId) => `${pictureUrl(origin, fileId)}${THUMBNAIL}`) : [];
  return {
    ...{ id, code, name, flag, fileid, price, invnum, availableNum, saleNum, ordernum },
    ...{ marketdate, special, comboFlag },
    fileidSigned: urls.join(),
    colorDocsStr: JSON.stringify(colorDocsOf(row)),
  };
}

/**
 * Climbs from the style's class through its parents, so that searching for a class also finds the
 * styles of its subclasses. It ends at parent "0" or at a class that is not found, and relies on
 * the parents forming no circle.
 */
function isInClass(set: AccountSet, classId: string | undefined, sought: string): boolean {
  if (!classId || classId === '0') return false;
  return sharesId(classId, sought) || isInClass(set, set.table(goodsClasses).find(classId)?.parentid, sought);
}

/**
 * A style with no shop, or with shop 0, belongs to all shops and passes whatever is sought.
 */
const isOfShop = ({ shopid }: Style, shopIds: string) => !Number(shopid) || sharesId(shopid, shopIds);

/**
 * The ids are texts; compared as numbers, 10 counts as newer than 9.
 */
const newestFirst = (a: Row, b: Row) => Number(b.id) - Number(a.id);

export const styleListAnswer = answer(goodsOps.list, (params, call) => {
  const { set, origin } = call;
  const query = params.jsonparam;
  const label = Number(query.searchLabel ?? GoodsSearchLabel.styleName);
  const bySearch = (row: Row, text: string) => matchesText(set, row, text, label);
  // The price column sends its direction the other way round, so 1 becomes 0 and anything else 1.
  // For other columns this is false, and spreading false adds nothing.
  const reversed = params.sortField === 'price' && { sortfieldOrder: params.sortfieldOrder === '1' ? 0 : 1 };
  const { dataList, count, sumrow } = listOf(
    styleRows(call, query).sort(newestFirst),
    { ...params, ...reversed },
    {
      fields: { ids: 'id', year1: 'year' },
      filters: {
        ...propertyFilters(query),
        codeorname: bySearch,
        searchContent: bySearch,
        classid: (row, ids) => isInClass(set, row.classid, ids),
        shopId: isOfShop,
        // An empty list of shops means that the style is open to all of them.
        accessShopId: (row, ids) => !row.accessShopIds || sharesId(row.accessShopIds, ids),
        // "1": in stock; "0": sold out.
        stockFlag: (row, flag) => Number(row.invnum) > 0 === (flag === '1'),
        hasPicture: (row, flag) => Boolean(row.fileid) === (flag === '1'),
        cloudBillState: (row, state) => isListed(set, ownShop(call), row.id) === (state === '1'),
        // One price type without a price, or with 0, is enough to match.
        priceZeroTypes: (row, types) => types.split(',').some((type) => !Number(stylePrice(set, row, type))),
        // An empty date sorts before every day, so styles never purchased must be excluded
        // explicitly.
        firstPurinDate2: (row, day) => row.firstPurinDate !== '' && row.firstPurinDate <= day,
      },
      ignores: ['searchLabel', 'selectSaleNum', 'dayFromNowForSaleNum'],
      sums: ['invnum', 'saleNum'],
    },
  );
  return { dataList: dataList.map((row) => listRow(origin, row)), count, sumrow };
});
