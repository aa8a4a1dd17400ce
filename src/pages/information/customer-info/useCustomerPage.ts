/*
 * Gathers what the layouts of a customer page share: the customer's data for other forms, the
 * reloading after changes, and the guarded actions. Customer, bill and print events all lead to
 * the caller's `reload`. The actions check their right when they are pressed and then either run
 * or show a refusal. The customer's fields are empty texts until the store has a customer.
 */
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { permissionMap } from '@client/contract/permissions';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { CustomerObj } from './CustomerInfoParams';
import type { CustomerPageStore } from './CustomerPageStore';
import { collectPayment } from './collectPayment';

const rights = permissionMap.basicMessage.customer;

/** Calls `reload` when the customer or any bill changes, and returns the actions that both layouts offer. */
export function useCustomerPage(store: CustomerPageStore, reload: () => void) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { id, customerItem } = store;
  const {
    nameshort: name = '',
    addr = '',
    pricetype = '',
    discount = '',
    sellerid = '',
  } = customerItem ?? {};
  // The short name goes in as `title`; the sales bill form below gets it as `name` as well.
  const customerObj: CustomerObj = { id, title: name, addr, pricetype, discount, sellerid };

  useEvent(EventBus, EventTypes.CustomerDidChangedEvent, (changed) => {
    // A change without an id may concern this customer too, so it also reloads. The id is compared
    // as text, so 2010 matches "2010".
    if (!changed?.id || String(changed.id) === id) reload();
  });
  useBillChanges('customers', reload);
  useEvent(DeviceEventEmitter, EventTypes.saleBillDidPrintEvent, reload);

  // Returns a handler instead of checking at once, so a right that changes after the render still
  // counts at the press. `refusal` names the text shown without the right.
  const allowed =
    (right: { id: string }, run: () => unknown, refusal: TextKey = 'noPermission') =>
    () => {
      if (store.may(right)) void run();
      else toast.show(t(refusal));
    };

  // The balance for a collection is read inside its handler, so the payment starts from the
  // store's value at the press and not from that of the last render.
  return {
    name,
    customerObj,
    isDisabled: customerItem?.delflag === '1',
    allowed,
    bill: allowed(permissionMap.sale.add, () =>
      master_navigate('SaleBillForm', {
        customerItem: { ...customerObj, name },
        billAgainWithCustomer: true,
      }),
    ),
    collect: allowed(rights.collect, () =>
      collectPayment(navigation, { id, name, balance: store.getLastBalance() }, reload),
    ),
    edit: allowed(rights.detail, () => navigation.navigate('CustomerDetail', { id, name })),
    points: allowed(rights.points, () =>
      navigation.navigate('CustomerScoreDetails', { dwid: id, show_dwid: name }),
    ),
    history: allowed(
      rights.saleHistory,
      () => navigation.navigate('CustomerSaleHistory', { dwid: id }),
      'noSalesHistoryPermission',
    ),
  };
}

export type CustomerPage = ReturnType<typeof useCustomerPage>;
