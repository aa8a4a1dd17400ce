import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { type BillFormItem, BillFormSectionType } from '@/billing/items/billFormItem';
import {
  dateItem,
  discountItem,
  filesItem,
  remarkItem,
  shopItem,
  staffItem,
} from '@/billing/items/itemMakers';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** The form items of a batch, in display order. Its lines have their providers, so the batch itself has none. */
export function purchaseBatchItems(): BillFormItem[] {
  const params = container.resolve(BizParamsStore);
  const seesPrices = params.isShowMoney() && params.isSensitivePurprice();
  return [
    shopItem(undefined, {
      title: i18n.t('purchaseReceivingShop'),
      hidden: !params.userStore.hasShopChoice,
    }),
    staffItem(undefined, { groupName: BillFormSectionType.basicPersonal }),
    ...(seesPrices ? [discountItem(undefined)] : []),
    dateItem(undefined),
    remarkItem(undefined),
    filesItem(undefined),
  ];
}
