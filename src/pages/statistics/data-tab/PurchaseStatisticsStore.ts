/*
 * Turns one response with purchase totals into three card groups, each with a count and an amount.
 * The base class requests and stores the figures; the computed groups follow from them, so they
 * are rebuilt when the figures load or are cleared. The tap targets describe which report belongs
 * to each group.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { numberUtil } from '@client/base/math/numberUtil';
import { permissionMap } from '@client/contract/permissions';
import type { PurchaseStatistics, StatisticsFilter } from '@client/contract/statistics';
import { computed, makeObservable } from 'mobx';
import { StatisticsApi } from '@/core/api/StatisticsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { visibleAmount } from '@/core/params/visibleAmount';
import { UserStore } from '@/core/session/UserStore';
import { type CardGroup, CardItemType } from './cardItems';
import { OneRequestSectionStore } from './OneRequestSectionStore';
import type { TapTargets } from './TapTarget';

const { t } = i18n;
const { purchase, purchaseOrder } = permissionMap;

/** Goods bought, ordered and returned to providers. */
@injectable()
export class PurchaseStatisticsStore extends OneRequestSectionStore<PurchaseStatistics> {
  /**
   * The keys equal the group keys used in data, so a group added there needs its entry here. With
   * date and shop set, linkOf adds the section's period and, if one is chosen, its shop to the
   * report's parameters.
   */
  readonly configData: TapTargets = {
    purchase: { screen: 'PurchageAnalysis', screenPermId: purchase.sumData.id, date: true, shop: true },
    order: {
      screen: 'PurchaseOrderAnalysisTable',
      screenPermId: purchaseOrder.sumData.id,
      date: true,
      shop: true,
    },
    back: {
      screen: 'PurchageSumByProviderReturn',
      screenPermId: purchase.sumData.id,
      date: true,
      shop: true,
    },
  };

  /**
   * The permission service is a plain parameter because SectionStore already keeps it as a
   * property.
   */
  constructor(
    userStore: UserStore,
    private readonly api: StatisticsApi,
    private readonly bizParamsStore: BizParamsStore,
    permissionSvc: PermissionSvc,
  ) {
    super(userStore, permissionSvc);
    makeObservable(this);
  }

  /**
   * Cached by MobX until something it reads changes, so a render with the same figures builds no
   * new groups.
   */
  @computed get data(): CardGroup[] {
    return [
      this.groupOf('purchase', '_table.purchase', '_statistics.explainPurchase'),
      this.groupOf('order', '_billing.purchaseOrder', '_statistics.explainPurchaseOrder'),
      this.groupOf('back', 'returnToSupplier', '_statistics.explainPurchaseReturn'),
    ];
  }

  protected request(params: { jsonParam: StatisticsFilter }) {
    return this.api.fetchPurchaseStatistics(params);
  }

  /**
   * The key also forms the names of the fields: 'back' reads backNum and backSum. Until the
   * figures have loaded both values are '-', which keeps a missing response apart from a real
   * zero. The amount passes through visibleAmount as a cost, while the count is only formatted.
   */
  private groupOf(key: 'purchase' | 'order' | 'back', title: TextKey, explain: TextKey): CardGroup {
    const { figures } = this;
    const num = figures ? numberUtil.toThousands(figures[`${key}Num`]) : '-';
    const sum = figures ? visibleAmount(this.bizParamsStore, 'cost', figures[`${key}Sum`]) : '-';
    return {
      key,
      title: t(title),
      explain: t(explain),
      itemList: [
        { title: t('num'), value: num, type: CardItemType.figure },
        { title: t('money'), value: sum, type: CardItemType.figure },
      ],
    };
  }
}
