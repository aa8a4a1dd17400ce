/*
 * Draws the form for a top-up, with its pay ways below the fields of the shared money bill form.
 * The values live in the store that withLocalStore supplies; the screen hands typed payments, taps
 * and account choices to it and redraws as an observer. Voiding starts in the header menu, passes
 * a permission check and a question, and ends in disable.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { BillType } from '@/billing/BillType';
import { paymentsOn } from '@/billing/money/receivedOn';
import { PayTypeBlock } from '@/billing/widgets/pay/PayTypeBlock';
import { voidQuestion } from '@/components/void-question/voidQuestion';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { MoneyBillForm } from '../money-bill/MoneyBillForm';
import { RechargeBillEditStore } from './RechargeBillEditStore';
import { withBillPayments } from './withBillPayments';

/**
 * A route opened without params gets an empty object, so id and completeHandler are then
 * undefined.
 */
const RechargeBillEdit = observer(function RechargeBillEdit({
  navigation,
  route: { params = {} },
}: ScreenProps<'RechargeBillEdit'>) {
  const { t } = useTranslation();
  const store = useLocalStore<RechargeBillEditStore>();
  const permissionSvc = useGlobalData(PermissionSvc);
  const { id, completeHandler } = params;
  const { navRightItems, unpaySum, payItems } = store;
  useUnclearChanges(() => store.reloadUnchanged());

  async function disable() {
    // A void that fails ends here, so the opener is not called and the screen stays open. After
    // success the opener hears of it first, then the screen closes, and the store emits its event
    // last.
    const { ok } = await runWithLoading(() => store.disableBill(), { success: t('voided') });
    if (!ok) return;
    completeHandler?.();
    if (navigation.canGoBack()) navigation.goBack();
    store.handleSaveSuccess();
  }

  // The permission is checked on the tap, not when the menu is built, so a user without it still
  // sees the entry and gets a toast.
  function askToDisable() {
    if (permissionSvc.hasPermission(permissionMap.basicMessage.customer.disableTopUp.id)) {
      // paymentsOn is given the field names of goods bills, so withBillPayments adds them to the
      // loaded top-up first. Without a model it works on an empty object.
      alertHelper.alertConfirm(
        voidQuestion(paymentsOn(withBillPayments(store.model ?? {})), 'sale'),
        disable,
      );
    } else toast.show(t('noOperationPermission'));
  }

  // The chosen option is not looked at, because navRightItems holds at most one entry. A second
  // entry would need a handler that tells them apart.
  const openMenu = () =>
    showBottomModalMenus({ options: navRightItems.map(({ title }) => title) }, askToDisable);

  // The sign of unpaySum is turned for the title: with an amount of 100 and 60 on the pay ways it
  // is -40, and the title shows 40 as unpaid. At 0 the title is the plain label.
  return (
    <MoneyBillForm
      title={t('topUps')}
      store={store}
      id={id}
      right={permissionMap.basicMessage.customer.collect}
      completeHandler={completeHandler}
      rightItem={navRightItems.length > 0 && <HeaderIcon name="more" label={t('more')} onPress={openMenu} />}
    >
      {!store.hidesAmounts && (
        <PayTypeBlock
          store={store}
          title={
            unpaySum
              ? `${t('payType')} · ${t('unPay')} ${store.bizParamsStore.moneyText(-unpaySum)}`
              : t('payType')
          }
          params={{
            payItems,
            billType: BillType.Sale,
            handleUnPay: () => store.clearPayWaysMoney(),
            onFormItemTitleClick: (item) => store.onClickPayWayFormItem(item),
            selectFormItemAccountAtIndex: (item, index) => store.selectFormItemAccountAtIndex(item, index),
            completeHandler(key, fields) {
              store.enterPayment(key, fields);
              return undefined;
            },
          }}
        />
      )}
    </MoneyBillForm>
  );
});

export const RechargeBillEditScreen = withLocalStore(RechargeBillEdit, RechargeBillEditStore);
