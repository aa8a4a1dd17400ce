/*
 * Holds the best-seller options while they are edited, and converts between them and the stored
 * record through the helpers in hotGoodsOptions. load() must succeed first: it sets isLoaded and
 * the baseline that hasChanges compares with. Edits replace the options object instead of mutating
 * it, and save() checks the date range before it sends anything.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { isSameValue } from '@client/base/util/ownChanges';
import { MarketMode } from '@client/contract/home';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { HomeApi } from '../HomeApi';
import {
  HOT_GOODS_COUNTS,
  type HotGoodsOptions,
  readHotGoodsRecord,
  toHotGoodsRecord,
} from './hotGoodsOptions';

const { t } = i18n;

const PERIODS: Record<string, TextKey> = {
  [MarketMode.threeMonths]: '_functionCustom.displayGoodsIn3Months',
  [MarketMode.oneYear]: '_functionCustom.displayGoodsIn1Year',
  [MarketMode.all]: '_functionCustom.displayAllGoods',
  [MarketMode.custom]: '_functionCustom.displayGoodsCustomRange',
};

@injectable()
export class HotGoodsSettingStore {
  /**
   * Only the reference is observed, so writing to a field would not update the page; go through
   * change().
   */
  @observable.ref options: HotGoodsOptions = {
    maxSize: HOT_GOODS_COUNTS[0].value,
    marketMode: MarketMode.threeMonths,
    customMarketDate1: '',
    customMarketDate2: '',
    goodsCanAdd: false,
  };
  /** Saving before the stored record is read would overwrite it with the defaults. */
  @observable isLoaded = false;

  /**
   * Starts as the same object as options, so an untouched form has no changes even before loading.
   */
  private loadedOptions = this.options;

  constructor(private readonly homeApi: HomeApi) {
    makeObservable(this);
  }

  /** Whether leaving the page would lose input. */
  get hasChanges(): boolean {
    return !isSameValue(this.options, this.loadedOptions);
  }

  get showGoodsNum() {
    // The value 0 means no limit and is falsy, so it gets the text for all goods, while 50 is
    // labelled 'Top 50'.
    return HOT_GOODS_COUNTS.map(({ key, value }) => ({
      key,
      value,
      title: value
        ? t('_functionCustom.displayXGoods', { label: `Top ${value}` })
        : t('_functionCustom.displayAllGoods'),
      check: value === this.options.maxSize,
    }));
  }

  get showGoodsPeriod() {
    const { marketMode } = this.options;
    return Object.entries(PERIODS).map(([key, text]) => ({
      key,
      value: key,
      title: t(text),
      check: key === marketMode,
    }));
  }

  @action change(changes: Partial<HotGoodsOptions>) {
    this.options = { ...this.options, ...changes };
  }

  async load(): Promise<void> {
    const stored = readHotGoodsRecord((await this.homeApi.getHotGoodsSetting()).data);
    const { marketMode = '' } = stored;
    runInAction(() => {
      // Fields that the record does not set keep their current values. An absent or unknown mode
      // becomes three months, so one of the rows is checked.
      this.change({ ...stored, marketMode: marketMode in PERIODS ? marketMode : MarketMode.threeMonths });
      this.isLoaded = true;
      // Has to follow change(); otherwise a record that differs from the defaults would count as
      // unsaved input.
      this.loadedOptions = this.options;
    });
  }

  /** Resolves with the saved options. Rejects a custom range that is incomplete or reversed. */
  async save(): Promise<HotGoodsOptions> {
    const { options } = this;
    const { customMarketDate1: start, customMarketDate2: end } = options;
    if (options.marketMode === MarketMode.custom) {
      if (!start || !end) throw new Error(t('_home.needsDates'));
      // Compares text, which is right for year-first, zero-padded dates: '2026-02-01' >
      // '2026-01-31' is rejected, while equal dates pass as a range.
      if (start > end) throw new Error(t('periodStartAfterEnd'));
    }
    await this.homeApi.saveHotGoodsSetting({ jsonParam: toHotGoodsRecord(options) });
    return options;
  }
}
