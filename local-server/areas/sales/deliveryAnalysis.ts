/*
 * Answers the analyses of goods that customers are owed and of goods that were delivered to them.
 * Both sides take lines from the book, filter them by the request, group them by the key that the
 * operation was registered with and pass the groups on as a page. The owed side starts from sales
 * bills and adds stock, open orders and, on request, customer balances; the delivered side starts
 * from deliveries and adds nothing. Descriptive fields of a group come from its first line, so
 * they describe the whole group only where they follow from its key.
 */
import {
  deliveryAnalysisOps,
  type OwedAnalysisFilter,
  type OwedRecord,
} from '@client/contract/deliveryAnalysis';
import type { OwedLine } from '@client/contract/owedGoods';
import dayjs from 'dayjs';
import { skuKey } from '../../book/Bill';
import { partnerBalances } from '../../book/balances';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { isReportedFor } from '../../book/shopFilter';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { hiddenFields, seesAmounts, seesProviders } from '../../core/rights';
import { flattened, matchingRows, pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { goodsFigures } from './goodsFigures';
import { ownOwedLines } from './owedGoods';

/** What the pages pass on to the service although it filters nothing. */
const PAGE_STATE = ['tabHidden', 'sortItemKeys', 'disType', 'allFlag'];

/**
 * The added fields serve as keys for the groupings by SKU and by provider, and let a request
 * search for a provider's name.
 */
type SoldLine = OwedLine & Record<'matId' | 'providerId' | 'providerName', string>;

/** All sold lines. Goods that left with their bill count as sold and delivered. */
function soldLines(call: Call): SoldLine[] {
  const { set } = call;
  // The predicate accepts each line, so lines with nothing left to deliver stay in and count
  // towards the sold and delivered sums.
  return ownOwedLines(call, saleKind, () => true).map((line) => {
    const providerId = set.table(styles).get(line.styleId).dwid;
    return { ...line, matId: skuKey(line), providerId, providerName: nameOf(set, partners, providerId) };
  });
}

function owedRecords(call: Call, params: object, keyOf: (line: SoldLine) => string) {
  const { set, origin } = call;
  const asked = flattened(params) as Partial<OwedAnalysisFilter>;
  const skus = goodsFigures(call, params, 'sku');
  // The key function is compared by identity. A new arrow function that returns the same matId
  // would fall through to the figures by style, so SKU groupings have to pass `bySku` itself.
  const goods = keyOf === bySku ? skus : goodsFigures(call, params, 'style');

  const lines = matchingRows(soldLines(call), params, {
    search: {
      stylename: ['styleCode', 'styleName'],
      styleName: ['styleCode', 'styleName'],
      dwname: ['dwName'],
      providerName: ['providerName'],
    },
    fields: { shopid: 'shopId', prodate: 'proDate' },
    filters: {
      hasRestSumOnly: ({ restNum }, flag) => flag !== '1' || Number(restNum) > 0,
      // Stock is tested by SKU in every grouping. If a style is sold out in one colour but not in
      // another, only the lines of the first remain, and the sums of the style cover just those.
      onlyOutOfStock: (line, flag) => flag !== '1' || Number(skus.inStock(line)) <= 0,
    },
    ignores: [...PAGE_STATE, 'showDwxxBalance'],
  });

  // The balances are worked out only if the request asks for them and the user may see amounts.
  // Otherwise `balanceOf` is false, its spread adds nothing and the records have no `dwBalance` at
  // all.
  const showsBalance = Number(asked.showDwxxBalance) === 1 && seesAmounts(call, 'show_customer_balance');
  const balanceOf = showsBalance && partnerBalances(bookOf(set));
  const groups = sumGroups(lines, { by: keyOf, sum: ['totalNum', 'deliverNum', 'restNum'] });
  return [...groups.values()].map(({ rows, ...figures }): OwedRecord => {
    const [first] = rows;
    // This is the first row that still owes something, so the age is that of the oldest debt only
    // while the lines arrive oldest first. A row dated three days ago gives "3", a group that owes
    // nothing gives "0".
    const oldest = rows.find(({ restNum }) => Number(restNum) > 0);
    return {
      ...first,
      ...figures,
      styleThumbUrl: firstPictureUrl(origin, first.styleFileId),
      invNum: goods.inStock(first),
      puredNum: goods.onOrder(first),
      owingDays: oldest ? String(dayjs().diff(oldest.proDate, 'day')) : '0',
      ...(balanceOf && { dwBalance: balanceOf(first.dwId) }),
    };
  });
}

/**
 * Kept as a named constant because `owedRecords` recognises the SKU grouping by this very
 * function.
 */
const bySku = ({ matId }: SoldLine) => matId;

const owedAnswer = (operation: typeof deliveryAnalysisOps.owedBySku, keyOf: (line: SoldLine) => string) =>
  answer(operation, (params, call) =>
    pageOf(owedRecords(call, params, keyOf), pagingOf(params), {
      sums: ['totalNum', 'deliverNum', 'restNum'],
      hidden: seesProviders(call) ? [] : ['providerId', 'providerName'],
      // The most owed comes first. Equal amounts subtract to 0, which lets the sold quantity
      // decide.
      order: (a, b) => Number(b.restNum) - Number(a.restNum) || Number(b.totalNum) - Number(a.totalNum),
    }),
  );

/**
 * Uses the same field names as the owed lines for goods and customers, so that requests can filter
 * both sides alike.
 */
function deliveredLines(call: Call) {
  const { set, origin } = call;
  return bookOf(set)
    .lines(saleDeliveryKind)
    .filter(isReportedFor(call))
    .map((line) => {
      const { style, color: colorName, size: sizeName } = skuNames(set, line);
      return {
        id: line.id,
        shopId: line.shopId,
        styleId: style.id,
        styleCode: style.code,
        styleName: style.name,
        fileId: style.fileid,
        fileUrl: firstPictureUrl(origin, style.fileid),
        matId: skuKey(line),
        colorName,
        sizeName,
        dwId: line.partnerId,
        dwName: nameOf(set, partners, line.partnerId),
        proDate: line.prodate,
        deliverNum: line.num,
        deliverMoney: line.total,
      };
    });
}

type DeliveredLine = ReturnType<typeof deliveredLines>[number];

const deliveredAnswer = (
  operation: typeof deliveryAnalysisOps.deliveredBySku,
  keyOf: (line: DeliveredLine) => string,
) =>
  answer(operation, (params, call) => {
    const lines = matchingRows(deliveredLines(call), params, {
      search: { stylename: ['styleCode', 'styleName'], dwname: ['dwName'] },
      fields: { shopid: 'shopId', prodate: 'proDate' },
      ignores: PAGE_STATE,
    });
    const groups = sumGroups(lines, { by: keyOf, sum: ['deliverNum', 'deliverMoney'] });
    // The summed figures are spread last, to replace the quantity and amount that the first line
    // brings along.
    const rows = [...groups.values()].map(({ rows: [first], ...figures }) => ({ ...first, ...figures }));
    return pageOf(rows, pagingOf(params), {
      sums: ['deliverNum', 'deliverMoney'],
      hidden: hiddenFields(call, { deliverMoney: 'salesshowmoney' }),
      order: (a, b) => Number(b.deliverNum) - Number(a.deliverNum),
    });
  });

export const deliveryAnalysisAnswers = [
  owedAnswer(deliveryAnalysisOps.owedByStyle, ({ styleId }) => styleId),
  owedAnswer(deliveryAnalysisOps.owedByCustomer, ({ dwId }) => dwId),
  owedAnswer(deliveryAnalysisOps.owedByProvider, ({ providerId }) => providerId),
  owedAnswer(deliveryAnalysisOps.owedBySku, bySku),
  deliveredAnswer(deliveryAnalysisOps.deliveredByStyle, ({ styleId }) => styleId),
  deliveredAnswer(deliveryAnalysisOps.deliveredByCustomer, ({ dwId }) => dwId),
  deliveredAnswer(deliveryAnalysisOps.deliveredBySku, ({ matId }) => matId),
  deliveredAnswer(deliveryAnalysisOps.deliveredByDay, ({ proDate }) => proDate),
];
