/*
 * Holds the rows of the stock matrix and derives from them, through MobX computeds, the table to
 * draw. Until `open` supplies rows, `layout` is undefined. From then on `allRowData` feeds
 * `statistics`, and `statistics` together with the mode feeds `layout`, so a change of rows, mode
 * or chosen keys reaches the table without a further call. Each change of mode passes through
 * `switchMode`, which also fetches the size order that the column layout needs.
 */
import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText, listOf } from '@client/base/storage/shapes';
import type { StockRow } from '@client/contract/goodsStatistics';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type MatrixLayout, sizeColLayout, sizeNamesOf, sizeRowLayout } from './stockMatrix';
import {
  buildAllRows,
  buildDefaultRows,
  CHECKKEYS_LOCAL,
  CHECKMODE_LOCAL,
  type Statistic,
  stockStatistics,
} from './stockStatistics';

type Mode = 'size-row' | 'size-col';

/**
 * The order here is the order of the default rows in the table; `statistics` looks the keys up one
 * by one.
 */
const DEFAULT_KEYS = ['invnum', 'onroadnum', 'purednum', 'ordernum', 'availStockNum'];

/** The stock matrix of one style. The mode and the chosen statistics are remembered on the device. */
@injectable()
export class SizeColTableStore {
  @observable.ref originDataList?: readonly StockRow[];
  @observable mode: Mode = 'size-row';
  @observable.ref private chosenKeys?: readonly string[];
  @observable.ref private orderSizes: readonly string[] = [];

  constructor(
    private readonly bizParamsStore: BizParamsStore,
    private readonly colorSizeDao: ColorSizeDao,
  ) {
    makeObservable(this);
  }

  async open(rows: readonly StockRow[] | undefined, orderSizes: readonly string[] = []): Promise<void> {
    const [mode, keys] = await Promise.all([
      loadStored(CHECKMODE_LOCAL, isText),
      loadStored(CHECKKEYS_LOCAL, listOf(isText)),
    ]);
    // The rows must be in place before `switchMode` runs below, because `loadSizeOrder` reads the
    // size ids from them.
    runInAction(() => {
      this.originDataList = rows;
      this.orderSizes = orderSizes;
      this.chosenKeys = keys;
    });
    if (mode === 'size-col') await this.switchMode(mode);
  }

  @computed get allRowData(): readonly Statistic[] {
    return buildAllRows(stockStatistics(this.bizParamsStore.showMatDisNum()), this.originDataList);
  }

  @computed get statistics(): readonly Statistic[] {
    // Filtering the full list keeps its order, whatever the order of the stored keys. Stored keys
    // that the list lacks, such as the cutting quantity without such rows, drop out; if none is
    // left, the defaults apply.
    const chosen = this.allRowData.filter(({ key }) => this.chosenKeys?.includes(key));
    if (chosen.length) return chosen;
    const defaults = DEFAULT_KEYS.flatMap((wanted) => this.allRowData.filter(({ key }) => key === wanted));
    return buildDefaultRows(defaults, this.originDataList);
  }

  /** Absent without a row list. */
  @computed get layout(): MatrixLayout | undefined {
    const rows = this.originDataList;
    if (!rows) return undefined;
    const { bizParamsStore, statistics } = this;
    const terms = {
      color: bizParamsStore.getColorName(),
      size: bizParamsStore.getSizeName(),
      type: i18n.t('type'),
    };
    return this.mode === 'size-col'
      ? sizeColLayout(rows, this.orderSizes, statistics, terms)
      : sizeRowLayout(rows, statistics, terms);
  }

  toggleMode(): Promise<void> {
    return this.switchMode(this.mode === 'size-col' ? 'size-row' : 'size-col');
  }

  private async switchMode(mode: Mode) {
    try {
      // The order is awaited before the mode changes, so the column layout is not computed with
      // the old one. A failed query or save leaves mode and order as they were and shows a toast.
      const orderSizes = mode === 'size-col' ? await this.loadSizeOrder() : this.orderSizes;
      await localStorage.save({ key: CHECKMODE_LOCAL, data: mode });
      runInAction(() => {
        this.orderSizes = orderSizes;
        this.mode = mode;
      });
    } catch (error) {
      toast.fail(`error ${error}`);
    }
  }

  private async loadSizeOrder(): Promise<readonly string[]> {
    const rows = this.originDataList ?? [];
    const sizes = await this.colorSizeDao.getSizeItemsWithSids([
      ...new Set(rows.map(({ sizeid }) => sizeid)),
    ]);
    // Without stored sizes, the order given to `open` applies, then the order in which the rows
    // name their sizes.
    if (!sizes.length) return this.orderSizes.length ? this.orderSizes : sizeNamesOf(rows);
    return [...sizes].sort((a, b) => Number(a.parenttypeid) - Number(b.parenttypeid)).map(({ name }) => name);
  }

  @action setChosenKeys(keys: readonly string[]) {
    this.chosenKeys = keys;
  }
}
