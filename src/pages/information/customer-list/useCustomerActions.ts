/*
 * Builds the buttons of a customer's row, each with a title, an icon and a press handler. Which
 * buttons appear is decided while rendering, whereas billing, adjusting and the statement check
 * their permission only when pressed. Collecting and adjusting pass a callback along that hands
 * the row to `onCustomerDataChange`, so the caller can refresh it.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import type { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { useNavigation } from '@/core/navigation/useNavigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { loadExportSetting } from '../customer-info/CustomerSettingStore';
import { collectPayment } from '../customer-info/collectPayment';
import type { CustomerItemModel, CustomerStore } from './CustomerStore';

export interface CustomerAction {
  title: string;
  icon: GlyphName;
  onPress(): void;
}

export type OpenDetail = ReturnType<typeof useOpenRowDetail>;

/** The actions available on a customer's row. `debtShop` is the shop whose debts are listed. */
export function useCustomerActions(
  row: CustomerItemModel,
  openDetail: OpenDetail,
  debtShop: CustomerStore['debtShop'],
  onCustomerDataChange?: (row: CustomerItemModel) => void,
): CustomerAction[] {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const bizParamsStore = useGlobalData(BizParamsStore);
  const permissionSvc = useGlobalData(PermissionSvc);
  const { originData } = row;
  const { id, dwname, lastbalance, priceType, shopId, shopname, delflag } = originData;

  // Returns a handler, so the permission is looked up at the press and not at render. A user
  // without it still sees the button and gets the refusal as a toast.
  const allowed = (permission: string, refusal: string, run: () => void) => () => {
    if (permissionSvc.hasPermission(permission)) run();
    else toast.show(refusal);
  };

  // `originData` is spread last, so a `title`, `name` or `pricetype` of its own would win over the
  // values written before it.
  const bill: CustomerAction = {
    title: t('billing'),
    icon: 'bill',
    onPress: allowed(permissionMap.sale.add.id, t('hasNoPermission'), () =>
      navigation.navigate('SaleBillForm', {
        customerItem: { title: dwname, name: dwname, pricetype: priceType, ...originData },
        billAgainWithCustomer: true,
      }),
    ),
  };

  // Has no permission check of its own, because the return at the end offers it only to users who
  // hold the collect permission.
  const collect: CustomerAction = {
    title: t('collection'),
    icon: 'money',
    onPress: () =>
      collectPayment(navigation, { id, name: dwname, balance: lastbalance }, () =>
        onCustomerDataChange?.(row),
      ),
  };

  // The shop whose debts are listed takes precedence; without one, the adjustment goes to the
  // row's own shop.
  const adjust: CustomerAction = {
    title: t('_partner.receivableAdjust'),
    icon: 'money',
    onPress: allowed(permissionMap.finance.receivableAdjust.add.id, t('hasNoPermission'), () =>
      navigation.navigate('ReceivableAdjustBillEdit', {
        customerItem: { ...row, id, title: dwname },
        shopItem: debtShop ?? { name: shopname, value: shopId },
        completeHandler: () => onCustomerDataChange?.(row),
      }),
    ),
  };

  const statement: CustomerAction = {
    title: t('partnerStatement'),
    icon: 'chart',
    onPress: allowed(permissionMap.basicMessage.customer.statement.id, t('askForPermission'), async () => {
      // A setting of null or undefined counts as true and opens the customer page with the check
      // bill view. A setting of false opens the bill flow instead.
      if ((await loadExportSetting()) ?? true)
        openDetail('CustomerInfoNew2', { id, showCheckBillView: true }, id);
      else openDetail('CustomerBillFlow', { dwId: id, dwName: dwname }, id);
    }),
  };

  // A disabled customer cannot be sold to, but past sales can still be settled.
  if (delflag === '1') return [statement];
  // Both the parameter and the permission are needed. If either is missing, the adjustment takes
  // the middle place, so a row offers one of the two and not both.
  const collects =
    bizParamsStore.isIndepedentPayBill() &&
    permissionSvc.hasPermission(permissionMap.basicMessage.customer.collect.id);
  return [bill, collects ? collect : adjust, statement];
}
