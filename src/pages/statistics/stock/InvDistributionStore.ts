/*
 * Loads the stock rows of one style and derives a total and nested groups from them. A load
 * replaces the whole row list, and the computed values read that list, so they follow each load
 * without further calls. Their quantities all go through one summing method, which also applies
 * the masking.
 */
import { injectable } from '@client/base/container/storeContainer';
import { decimalMath } from '@client/base/math/decimalMath';
import { groupBy } from '@client/base/util/groupBy';
import type { Id } from '@client/contract/session';
import { computed, makeObservable, observable, runInAction } from 'mobx';
import { collectMaskedFields, maskValue } from '@/components/color-size-table/dataAuthMask';
import { GoodsStatisticApi } from '@/core/api/GoodsStatisticApi';
import { UserStore } from '@/core/session/UserStore';
import { type NamedStockRow, withShopNames } from '@/pages/select-mat-flow/shop-stock/shopSections';

export interface NamedStock {
  id: string;
  name: string;
  num: number | string;
}

/** The stock of one style by shop, colour and size. */
@injectable()
export class InvDistributionStore {
  /**
   * Only the reference is observed, so changing the array in place would leave the computed values
   * stale.
   */
  @observable.ref rows: readonly NamedStockRow[] = [];

  constructor(
    private readonly api: GoodsStatisticApi,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  async load(styleid: Id): Promise<void> {
    const { dataList = [] } = await this.api.fetchGoodsStock({ styleid });
    // Code after an await is outside any MobX action, so the assignment needs an action of its
    // own.
    runInAction(() => {
      this.rows = withShopNames(dataList, this.userStore.basicDictModel);
    });
  }

  @computed get total(): number | string {
    return this.stockOf(this.rows);
  }

  @computed get shops(): NamedStock[] {
    return this.groups(this.rows, 'invid', 'invname');
  }

  @computed get colors(): (NamedStock & { sizes: NamedStock[] })[] {
    // Group ids are strings, so a numeric colorid of 7 must become '7' before it can match
    // color.id.
    return this.groups(this.rows, 'colorid', 'propdresColorName').map((color) => ({
      ...color,
      sizes: this.groups(
        this.rows.filter(({ colorid }) => String(colorid) === color.id),
        'sizeid',
        'propdresSizeName',
      ),
    }));
  }

  /** The groups in the order in which they first appear. */
  private groups(
    rows: readonly NamedStockRow[],
    id: 'invid' | 'colorid' | 'sizeid',
    name: 'invname' | 'propdresColorName' | 'propdresSizeName',
  ): NamedStock[] {
    return [...groupBy(rows, (row) => String(row[id]))].map(([key, members]) => ({
      id: key,
      name: members[0]![name],
      num: this.stockOf(members),
    }));
  }

  private stockOf(rows: readonly NamedStockRow[]): number | string {
    const sum = decimalMath.plus(0, ...rows.map(({ invnum }) => invnum));
    // The masked fields come from all loaded rows, not from the given ones, so the total and every
    // group are masked alike.
    return maskValue(collectMaskedFields(this.rows), 'invnum', sum);
  }
}
