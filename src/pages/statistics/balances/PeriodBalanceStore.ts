import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag } from '@client/base/storage/shapes';
import { type FilterRow, SearchType } from '@/components/list-filter/filterRow';
import type { ReportDefinition, ReportEntry } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { signRow } from './signRow';

/** The lists of customer balances share the choice. */
const STORAGE_KEY = 'periodBalance';

enum Mode {
  current = 'balance',
  withPeriod = 'periodBalance',
}

function periodRow(): FilterRow {
  const { start, end } = dateUtil.getLastMonthDate();
  return {
    key: 'prodate',
    type: SearchType.SearchTypeDateNoQuickly,
    title: i18n.t('aBalanceDate'),
    start: dateUtil.stringFromDate(start),
    end: dateUtil.stringFromDate(end),
  };
}

/**
 * A list of customer balances that can also show the balance of a period. The definition lists `periodBalance` where it
 * belongs; the store leaves it out while it is hidden.
 */
export abstract class PeriodBalanceStore<Row extends { periodBalance?: string }> extends ReportStore<Row> {
  constructor(definition: ReportDefinition<Row>) {
    const { filters, sort, row, sums } = definition;
    const withoutPeriod = (entries: readonly ReportEntry<Row>[]) =>
      entries.filter((entry) => entry !== 'periodBalance');
    super({
      ...definition,
      modes: [
        {
          key: Mode.current,
          title: 'balance',
          sort: withoutPeriod(sort),
          row: withoutPeriod(row),
          sums: withoutPeriod(sums),
        },
        {
          key: Mode.withPeriod,
          title: 'aBalance',
          params: () => ({ needPeriodBalance: 1 }),
          filters: () => [
            ...(filters?.() ?? []),
            periodRow(),
            signRow('periodBalanceType', i18n.t('aBalance'), { debts: '2', credits: '1' }),
          ],
        },
      ],
    });
    // The first load follows `loadLastFilter`.
    this.autoLoadEnable = false;
  }

  /** The user switches in the header. */
  get tabItems() {
    return [];
  }

  get showBalance(): boolean {
    return this.tabMode === Mode.withPeriod;
  }

  /** The filters start anew, and the list reloads. */
  async setShowBalance(isShown: boolean): Promise<void> {
    this.showPeriod(isShown);
    void localStorage.save({ key: STORAGE_KEY, data: isShown });
    await this.load(true);
  }

  loadBalanceKey(): Promise<boolean | undefined> {
    return loadStored(STORAGE_KEY, isFlag);
  }

  async loadLastFilter() {
    this.showPeriod((await this.loadBalanceKey()) ?? false);
    return undefined;
  }

  private showPeriod(isShown: boolean): void {
    this.setTabMode(isShown ? Mode.withPeriod : Mode.current);
    this.onRestFilterDataToInit();
    this.onFilterConfirm(this.filterSections);
  }
}
