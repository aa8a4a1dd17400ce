/*
 * Holds the purchases of one style from one provider and derives what a page can show of them:
 * totals, bills and a grouping by colour and size. `load` swaps in the whole response at once, and
 * the getters work from that single object. Money totals pass through `shownAmount` on the way
 * out, so the kept response has the real figures while readers get the mask when the right to see
 * costs is missing.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { numberUtil } from '@client/base/math/numberUtil';
import type { PurchaseScope, StylePurchases } from '@client/contract/providers';
import { computed, makeObservable, observable, runInAction } from 'mobx';
import { formateColorSizeData } from '@/components/color-size-table/colorGroups';
import { ProviderApi } from '@/core/api/ProviderApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { seesAmounts } from '@/core/params/visibleAmount';
import { HIDDEN_AMOUNT } from './providerFigures';
import type { StyleFacts } from './StyleLabel';

export interface GoodsPurchaseDetailParams extends StyleFacts {
  styleId: string;
  scope: PurchaseScope;
  /** The provider's name. */
  dwxxname?: string;
  /** The date of the last purchase. */
  main_optime?: string;
}

const { t } = i18n;

/** The purchases of one style from one provider. */
@injectable()
export class GoodsPurchaseDetailStore {
  readonly saleFlowTabItem = [
    { key: 'billno', value: t('billNoField') },
    { key: 'num', value: t('num') },
    { key: 'total', value: t('money') },
    { key: 'prodate', value: t('date') },
  ];
  /**
   * Only replacing the object is tracked. Changing a field inside a loaded response would not
   * refresh the getters.
   */
  @observable.ref private purchases?: StylePurchases;

  constructor(
    private readonly api: ProviderApi,
    readonly bizParams: BizParamsStore,
  ) {
    makeObservable(this);
  }

  async load({ scope, styleId }: GoodsPurchaseDetailParams): Promise<void> {
    const { data } = await this.api.fetchStylePurchases({ ...scope, styleId });
    // Code after an `await` no longer belongs to an action, so the write needs one of its own.
    runInAction(() => {
      this.purchases = data;
    });
  }

  get hasLoaded(): boolean {
    return this.purchases !== undefined;
  }

  /** The values are empty until they are loaded. */
  @computed get custSumInfo() {
    const sum = this.purchases?.sum;
    // The default '0' covers a total missing from a loaded response. Before loading, `sum` itself
    // is undefined and the value stays ''.
    const figure = (key: string, text: TextKey, value = '0', isAmount = false) => {
      const shown = isAmount
        ? this.bizParams.moneyText(this.shownAmount(value))
        : numberUtil.toThousands(value);
      return { key, title: t(text), value: sum ? shown : '', isAmount };
    };
    return [
      figure('purchaseNum', '_goods.purchaseNum', sum?.purchaseNum),
      figure('purchaseSum', '_goods.purchaseSum', sum?.purchaseMoney, true),
      figure('backNum', 'goodsQuantityReturned', sum?.backNum),
      figure('backSum', '_statistics.backSum', sum?.backMoney, true),
    ];
  }

  @computed get bills() {
    // Each bill is copied, so masking its total leaves the loaded response as it was.
    return (this.purchases?.bills ?? []).map((bill) => ({ ...bill, total: this.shownAmount(bill.total) }));
  }

  @computed get colorGroups() {
    const skus = this.purchases?.skus.map((sku) => ({ ...sku, total: this.shownAmount(sku.total) }));
    return formateColorSizeData(skus, { colorIdKey: 'colorId', colorNameKey: 'color' });
  }

  private shownAmount(value = '0'): string {
    // The right is checked at each call, and a hidden amount gives the same mask whether it was
    // missing or not.
    return seesAmounts(this.bizParams, 'cost') ? value : HIDDEN_AMOUNT;
  }
}
