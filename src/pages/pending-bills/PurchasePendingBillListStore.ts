import { getSmallProductLogoUrl } from '@client/base/config/networkConfig';
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { ShareSvc } from '@/core/share/ShareSvc';
import { PendingBillListStore } from './PendingBillListStore';

const rights = permissionMap.purchase;

@injectable()
export class PurchasePendingBillListStore extends PendingBillListStore {
  constructor(
    private readonly api: PurchaseFlowApi,
    private readonly shareSvc: ShareSvc,
    private readonly userStore: UserStore,
    permissionSvc: PermissionSvc,
    bizParamsStore: BizParamsStore,
  ) {
    super(
      {
        fetchList: api.fetchPendingList,
        disable: api.cancelPurchaseBill,
        rights: { ...rights, print: rights.printer },
        partner: 'provider',
        sumTitles: { num: 'takeNum', money: 'takeSum' },
      },
      permissionSvc,
      bizParamsStore,
    );
  }

  /** What a shared link says about the bill. */
  async shareBill(pk: string) {
    const [{ title, URL }, { show_shopid: shopName, totalnum }] = await Promise.all([
      this.api.fetchPurchaseBillShareInfo({ pk }),
      this.api.fetchPurchaseBillForm({ jsonparam: { pk } }),
    ]);
    return { title, URL, shopName, totalnum };
  }

  async share(pk: string): Promise<void> {
    const { title, URL, shopName, totalnum } = await this.shareBill(pk);
    const line = (label: string, value: string) => i18n.t('labelValue', { label: i18n.t(label), value });
    this.shareSvc.shareBoard({
      title: String(title),
      url: URL,
      img: this.userStore.user?.shopDetailsMessage?.logoUrl || getSmallProductLogoUrl(),
      text: `${line('allShops', shopName)}\n${line('num', totalnum)}`,
    });
  }
}
