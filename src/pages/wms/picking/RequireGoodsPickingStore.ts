import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { LineToPick, OrderToPick, RequireGoodsFilter } from '@client/contract/ordersToPick';
import { PickingBillType } from '@client/contract/warehouse';
import type { QuantityChange, QuantityLimits } from '@client/vek-component/line-choice/LineChoice';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { OrdersToPickStore } from '@client/vek-wms-modules/waiting-picking/OrdersToPickStore';
import { lineIdentifier } from '@client/vek-wms-modules/waiting-picking/orderTree';
import { action, makeObservable, observable, override } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { PickingApi } from './PickingApi';
import { requireGoodsFilters } from './requireGoodsFilters';

/** The requisitions of shops that the user's warehouse has to pick. */
@injectable()
export class RequireGoodsPickingStore extends OrdersToPickStore<OrderToPick> {
  protected readonly listName = 'requireGoodsPicking';
  /** The search text must be a whole bill or style number. */
  @observable stylePreciseSearch = false;
  private readonly identifyLines = lineIdentifier();

  constructor(
    private readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    super();
    makeObservable(this);
    this.defaultFold = bizParamsStore.defaultFold();
    this.sortOptions = sortItemsOf([
      ['firstOrderTime', i18n.t('orderTime')],
      ['shopName', i18n.t('requestingShop')],
    ]);
    void this.loadSavedValue();
    void this.loadSetting();
  }

  override get filterConfigs() {
    return requireGoodsFilters();
  }

  protected override startOf({ pickableNum }: LineToPick): number {
    return pickableNum;
  }

  /** Typed quantities may exceed what can be picked. */
  protected limitsOf({ pickableNum }: LineToPick, { isTyped }: QuantityChange): QuantityLimits {
    return { highest: isTyped ? Number.POSITIVE_INFINITY : pickableNum };
  }

  protected requestPage(pageNo: number, pageSize: number) {
    const { keyWord, timeStart, timeEnd, ...query } = this.query;
    const filter = {
      ...query,
      billNo: keyWord,
      proDateGte: timeStart,
      proDateLte: timeEnd,
      ...(this.stylePreciseSearch && { stylePreciseSearch: '1' as const }),
    };
    return this.requestOrders(filter, pageNo, pageSize);
  }

  protected async requestOrders(filter: Partial<RequireGoodsFilter>, pageNo: number, pageSize: number) {
    const jsonParam = { ...filter, invId: this.userStore.user?.invid };
    const { data } = await PickingApi.getRequireGoodsPickingList({ pageNo, pageSize, jsonParam });
    return { data: { rows: data?.rows?.map(this.identifyLines) } };
  }

  @action togglePreciseSearch() {
    this.stylePreciseSearch = !this.stylePreciseSearch;
    void this.reloadChanged();
  }

  /** A search replaces the chosen style. */
  @override override setSearchKey(text: string) {
    this.restoreFilter({ styleIds: undefined });
    super.setSearchKey(text);
  }

  /** Creates picking bills of the chosen lines. Undefined if that failed. */
  async createPickingOrder(chosen: readonly OrderToPick[]) {
    const result = await this.submitChosen(
      chosen,
      (orders, hashkey) =>
        PickingApi.batchCreateManualBuiltPickingBills({
          jsonParam: {
            billType: PickingBillType.Transfer,
            combineFlag: this.bizParamsStore.isWmsMode() && this.combineFlag,
            hashkey,
            rows: orders.map((order) => ({
              ...order,
              billId: order.id,
              shopId: order.invId,
              receiverId: order.shopId,
            })),
          },
        }),
      'operationDone',
    );
    return result?.data;
  }
}
