/*
 * Declares a report with two modes over one request: styles with a profit and styles with a loss.
 * The mode decides the flag in the request and travels on to the page that a row opens, so that
 * page explains the same side. Fields, sorting and totals are shared by both modes.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { ProfitGroup, type ProfitRow } from '@client/contract/profits';
import { shopRow } from '@/components/list-filter/rowMakers';
import type { ReportMode } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { bySign } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { ProfitApi } from '@/core/api/ProfitApi';
import { AnalysisIndex } from './ProfitAnalysisParams';
import { profitColumns, profitFields } from './profitFields';

const FIGURES = ['profitval', 'num', 'total', 'costsum'] as const;

const modeOf = (key: string, title: TextKey, analysisIndex: AnalysisIndex): ReportMode<ProfitRow> => ({
  key,
  title,
  // The enum goes out as text: `AnalysisIndex.loss` is 1 and is sent as '1'.
  params: () => ({ groupType: ProfitGroup.style, lossFlag: String(analysisIndex) }),
  // The second argument holds the filters in force, so the analysis covers the period and shop of
  // the list. A missing value becomes an empty string, which for the dates means all;
  // `String(undefined)` alone would pass on the word "undefined".
  opens: ({ groupId, groupname, code, fileid }, { prodate1, prodate2, shopId }) => ({
    screen: 'ProfitAnalysis',
    payLoad: {
      analysisIndex,
      ...{ styleId: groupId, styleName: groupname, styleCode: code, fileId: fileid },
      ...{ prodate1: String(prodate1 ?? ''), prodate2: String(prodate2 ?? ''), shopId: String(shopId ?? '') },
    },
  }),
});

/** The styles that earn money, and those that lose some. */
@injectable()
export class GoodsProfitLossStore extends ReportStore<ProfitRow> {
  constructor(api: ProfitApi) {
    super({
      title: 'profitAndLoss',
      request: api.fetchProfits,
      filtersIn: 'jsonparam',
      hasPeriodInSearchBar: true,
      search: 'name',
      // The key has to stay `shopId`, the name under which `opens` reads the filter.
      filters: () => [shopRow('shopId')],
      modes: [modeOf('profit', 'profit', AnalysisIndex.profit), modeOf('loss', 'loss', AnalysisIndex.loss)],
      head: goods('code', 'groupname', 'fileid'),
      // The rows are grouped by style, so this is the id that the link passes on as `styleId`.
      keyOf: ({ groupId }) => groupId,
      fields: { ...profitFields, profitval: bySign(profitFields.profitval) },
      sort: FIGURES,
      row: FIGURES,
      figure: 'profitval',
      sums: FIGURES,
      tableTitle: 'goods',
      table: profitColumns,
    });
  }
}

export const GoodsProfitLossScreen = reportScreen(GoodsProfitLossStore);
