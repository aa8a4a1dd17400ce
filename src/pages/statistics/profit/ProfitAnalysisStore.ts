import { injectable } from '@client/base/container/storeContainer';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import type { Theme } from '@client/base/theme/theme';
import { type ProfitFigures, ProfitGroup, type ProfitRow } from '@client/contract/profits';
import { computed, makeObservable, observable, runInAction } from 'mobx';
import { bySign, type ReportText, textOf } from '@/components/report/reportFields';
import type { ListTableHead, TextCell } from '@/components/sort-bar/ListTableView';
import { ProfitApi } from '@/core/api/ProfitApi';
import { deviceTheme } from '@/theme/deviceTheme';
import { AnalysisIndex, type ProfitAnalysisParams } from './ProfitAnalysisParams';
import { profitFields } from './profitFields';
import { profitText } from './profitText';

export interface ProfitCell extends TextCell {
  /** 1: the price that earned the most. */
  priceFlag?: 0 | 1;
}

const SUMS = ['num', 'total', 'costsum', 'profitval', 'saleProfitRatio', 'costProfitRatio'] as const;
const COLUMNS = ['num', 'profitval', 'saleProfitRatio'] as const;

/** At which prices a style earned or lost money. */
@injectable()
export class ProfitAnalysisStore {
  private params: ProfitAnalysisParams = { analysisIndex: AnalysisIndex.profit, styleId: '' };
  private theme: Theme = deviceTheme;
  @observable.ref private sums: Partial<ProfitFigures> = {};
  @observable.ref private prices: readonly ProfitRow[] = [];

  constructor(private readonly api: ProfitApi) {
    makeObservable(this);
  }

  setRoutePram(params: ProfitAnalysisParams): void {
    this.params = params;
  }

  saveTheme(theme: Theme): void {
    this.theme = theme;
  }

  async load(): Promise<void> {
    const { analysisIndex, styleId, prodate1, prodate2, shopId } = this.params;
    const { dataList = [], sumrow = {} } = await this.api.fetchProfits({
      ...{ pagesize: 0, search_sum: 1 },
      // What the page explains comes first.
      ...{ sortField: 'profitval', sortfieldOrder: analysisIndex === AnalysisIndex.profit ? 1 : 0 },
      jsonparam: { groupType: ProfitGroup.price, styleid: styleId, prodate1, prodate2, shopId },
    });
    runInAction(() => {
      this.prices = dataList;
      this.sums = sumrow;
    });
  }

  get styleId(): string {
    return this.params.styleId;
  }

  get SpuData(): Pick<ProfitAnalysisParams, 'fileId' | 'styleName' | 'styleCode'> {
    return this.params;
  }

  /** A loss without its sign, since its title names it. Empty until the figures have loaded, and for 0. */
  @computed get profitNum(): string {
    const { profitval } = this.sums;
    const isLoss = this.params.analysisIndex === AnalysisIndex.loss;
    const value = isLoss && profitval ? decimalMath.minus(0, profitval) : profitval;
    const shown = profitFields.profitval.show(value);
    return Number(shown) === 0 ? '' : numberUtil.toThousands(shown);
  }

  @computed get sections(): { items: { title: string; desc: string }[] }[] {
    const items = SUMS.map((field) => ({
      title: profitText(field, this.sums),
      desc: textOf(profitFields[field].title),
    }));
    return [{ items }];
  }

  get profitTableHead(): ListTableHead[] {
    const titles: ReportText[] = ['price', ...COLUMNS.map((field) => profitFields[field].title)];
    return titles.map((title) => ({ title: textOf(title), align: 'center' }));
  }

  @computed get saleSumByProfitList(): (string | ProfitCell)[][] {
    const { colors } = this.theme;
    const most = Math.max(0, ...this.prices.map(({ profitval }) => Number(profitval ?? 0)));
    const profit = bySign(profitFields.profitval);
    return this.prices.map((price) => [
      {
        title: profitFields.total.show(price.groupId),
        color: colors.primaryInfoColor,
        priceFlag: most > 0 && Number(price.profitval) === most ? 1 : 0,
      },
      profitText('num', price),
      {
        title: numberUtil.toThousands(profit.show(price.profitval)),
        color: profit.colorOf?.(price.profitval, colors),
        fontWeight: '600',
      },
      profitText('saleProfitRatio', price),
    ]);
  }

  /** The table stretches its columns to its own width. These leave room for a larger font, which widens them. */
  getProfitWidthArr(windowWidth: number): number[] {
    const count = this.profitTableHead.length;
    return Array(count).fill((0.7 * windowWidth) / count);
  }
}
