/*
 * Draws a header icon that opens a picker with two choices, show or hide, and passes the answer to
 * the list's store, which switches its mode and reloads.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { optionPickerModal } from '@client/vek-component/option-picker/optionPickerModal';
import type { PeriodBalanceStore } from './PeriodBalanceStore';

/** Opens the choice whether the list also shows the balance of a period. */
export function PeriodBalanceButton() {
  const { t } = useTranslation();
  // The type is stated, not checked, so the button belongs on screens whose store extends
  // PeriodBalanceStore.
  const store = useLocalStore<PeriodBalanceStore<object>>();

  const open = () =>
    optionPickerModal.show({
      scale: 0.35,
      viewTitle: t('aBalance'),
      des: t('_balance.explainPeriod'),
      optionItems: [
        { title: t('_balance.showPeriod'), isShown: true, isCurrent: store.showBalance },
        { title: t('_balance.hidePeriod'), isShown: false, isCurrent: !store.showBalance },
      ],
      // The store reloads within setShowBalance, so a failed load ends up here and is shown as an
      // alert.
      confirmHandler: ({ isShown }) => {
        store.setShowBalance(isShown).catch(alertHelper.alert);
      },
    });

  return <HeaderIcon name="calendar" label={t('aBalance')} onPress={open} />;
}
