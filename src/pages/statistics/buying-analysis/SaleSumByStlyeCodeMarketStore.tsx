/*
 * Describes a report with one row for each style and turns it into a tab with a hint above the
 * list. The base store gets the request, filters, columns and sums as one definition. A tapped row
 * opens the details of its style, with the shop and period of the current filter carried over.
 */
import { injectable } from '@client/base/container/storeContainer';
import { TimeRangeValue } from '@client/base/date/periods';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import type { StyleBuyers } from '@client/contract/saleSums';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet } from 'react-native';
import { marketDateRow, shopRow, styleRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, salesMoney, styleNo, text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** How many customers bought each style. */
@injectable()
export class SaleSumByStlyeCodeMarketStore extends ReportStore<StyleBuyers> {
  constructor(api: SaleSumApi) {
    // The number of customers can be shown and sorted but is not in `sums`: a customer who bought
    // two styles counts once in each row, so adding the rows up would count that customer twice.
    // The code stands in the head and is therefore not repeated in `row`.
    super({
      request: api.fetchSaleMarketByStyleData,
      search: 'stylename',
      hasPeriodInSearchBar: true,
      firstPeriod: TimeRangeValue.LAST_30_DAYS,
      // There is no customer filter, as a row already combines all buyers of its style.
      filters: () => [marketDateRow(), shopRow('shopid'), styleRow('styleid')],
      head: name('code'),
      fields: {
        code: styleNo(),
        // Too long for the header.
        name: { ...text('name'), hasOwnLine: true },
        marketdate: text('launchDate'),
        customers: { ...quantity('goodsBycust'), unitOf: undefined },
        salenum: quantity('saleNum'),
        backnum: quantity('backNum'),
        num: quantity('realSaleNum'),
        mat_money: salesMoney('realSaleSum'),
      },
      sort: ['code', 'marketdate', 'customers', 'salenum', 'backnum', 'num', 'mat_money'],
      row: ['name', 'customers', 'salenum', 'backnum', 'num', 'mat_money', 'marketdate'],
      sums: ['salenum', 'backnum', 'num', 'mat_money'],
      isClassic: true,
      // The details page takes the period as the starting value of its own filter, so `prodate1`
      // and `prodate2` are regrouped as `start` and `end` under `prodate`. The shop is passed
      // beside it, and only when one is chosen.
      opens: (style, filter) => {
        const { prodate1: start, prodate2: end, shopid } = filter as Record<string, string | undefined>;
        return {
          screen: 'SaleSumByStyleCodeMarketDetails',
          payLoad: {
            styleid: style.id,
            ...(shopid && { shopid }),
            title: joinTexts([style.code, style.name]),
            defaultFilterParams: { prodate: { start, end } },
          },
        };
      },
    });
  }
}

/**
 * Tells the user that a row can be tapped. `useStyles` is a hook although it is called inside the
 * markup, so it must not move into a condition.
 */
function Tip() {
  const { t } = useTranslation();
  return (
    <EText numberOfLines={1} style={useStyles(getStyles).tip}>
      {t('tapStyleForSales')}
    </EText>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    tip: {
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 6,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });

/**
 * The hint is handed over as the tab's `Bar`, which keeps it out of the report definition.
 */
export const SaleSumByStlyeCodeMarketScreen = reportTab(SaleSumByStlyeCodeMarketStore, { Bar: Tip });
