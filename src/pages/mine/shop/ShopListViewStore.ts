/*
 * Supplies the shop list: it requests shops by the search text, turns a shop into a table cell and
 * carries out the cell's enable or disable action. The cell keeps the shop itself as `originData`,
 * which the screen hands back to `disableShop`.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { Shop } from '@client/contract/shops';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { ShopApi } from '@/core/api/ShopApi';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { operationAction, stateTag } from '../organization/enabling';
import { checkAddShopPermission, operateShop } from './shopChanges';
import { shopTypeName } from './shopRecord';

const { t } = i18n;

@injectable()
export class ShopListViewStore extends PageTableBaseStore<Shop> {
  constructor(
    private readonly api: ShopApi,
    private readonly userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super();
    this.updateSearchConfig({ placeholder: t('_org.searchShops'), filterHidden: true });
  }

  /**
   * Nothing to set up: the filter is hidden, and the name is the one thing searched for.
   */
  override setUpFilterSearchData(): void {}

  protected requestPage({ searchText }: ListQuestion) {
    // `jsonparam` comes after the spread, so it replaces one in the common parameters and isn't
    // merged with it.
    return this.api.getShopListData({ ...this.getCommonParam(), jsonparam: { name: searchText } });
  }

  getItemFormModel(shop: Shop): TableListCellItem<Shop> {
    return {
      key: shop.id,
      header: { title: shop.name, tags: [stateTag(shop)] },
      contentItems: [
        { title: t('code'), titleValue: shop.code },
        { title: t('type'), titleValue: shopTypeName(shop) },
        { title: t('_customer.phone'), titleValue: shop.phone, hide: !shop.phone, showInSingleLine: true },
        { title: t('addr'), titleValue: shop.addr, hide: !shop.addr, showInSingleLine: true },
      ],
      moreActions: [operationAction(shop)],
      originData: shop,
    };
  }

  checkAddShopPermission(): boolean {
    // The bare name is the imported function. The method would need `this.`, so this is no
    // recursion.
    return checkAddShopPermission(this.permissionSvc, this.userStore);
  }

  /** Disables a shop, or enables a disabled one. The page reloads on the event that follows. */
  disableShop = (shop: Shop): Promise<void> => operateShop(this.api, this.userStore, shop);
}
