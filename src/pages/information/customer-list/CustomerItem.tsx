/*
 * Shows one customer of the list as a partner card, built from the row's record and the list's
 * store. The parameter store decides how the phone appears and whether there is a balance. The
 * actions receive a callback that reloads just this customer, so the rest of the list is left
 * alone. As an observer, the card renders again when observable values it has read change.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import type { CustomerRow } from '@client/contract/customers';
import { observer } from 'mobx-react-lite';
import { useTheme } from '@/theme/useTheme';
import { PartnerCard, type PartnerItemProps } from '../partner-list/PartnerCard';
import type { CustomerStore } from './CustomerStore';
import { showCustomerTicket } from './showCustomerTicket';
import { useCustomerActions } from './useCustomerActions';

/** A customer's card in the list: identity, outstanding amounts and actions. */
export const CustomerItem = observer(function CustomerItem(props: PartnerItemProps<CustomerRow>) {
  const { data, openDetail } = props;
  const { id, dwname, phone, lastbalance, lastBuyDays, typename, delflag, xpUserFlag } = data.originData;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const store = useLocalStore<CustomerStore>();
  // The id makes the store ask for this customer only. A failed reload is reported in an alert.
  const actions = useCustomerActions(
    data,
    openDetail,
    store.debtShop,
    () => void store.load(true, id).catch(alertHelper.alert),
  );

  const isBound = xpUserFlag === '1';
  const days = Number(lastBuyDays);
  // "5" gives the text for 5 days ago and "0" the one for today. The raw value is tested first
  // because Number('') is 0 and would read as today. A value that is no number gives false, which
  // the note filters out.
  const bought =
    numberUtil.isNumber(lastBuyDays) &&
    (days ? t('customerBoughtDaysAgo', { count: days }) : t('customerBoughtToday'));
  return (
    <PartnerCard
      {...props}
      summary={{
        name: dwname,
        tags: [
          { title: typename, style: { color: colors.defaultTagColor } },
          { title: t('disabledStop'), style: { color: colors.arrowBackgroundColor }, hide: delflag !== '1' },
        ],
        note: [store.bizParamsStore.customerPhone(phone), bought].filter(Boolean).join(' · '),
        balance: store.bizParamsStore.hasCustomerBalance() ? lastbalance : undefined,
      }}
      actions={[
        ...actions,
        {
          title: t('customerEReceipt'),
          icon: isBound ? 'check' : 'scan',
          isOn: isBound,
          onPress: () => void showCustomerTicket(store, data),
        },
      ]}
    />
  );
});
