/*
 * Lists the store's expressItems in a card and hands each deletion to leaveOut, which shortens the
 * list that this observer renders from.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { ExpressItemCell } from './ExpressItemCell';
import type { SetLogisticsStore } from './SetLogisticsStore';

/** The bills that get one waybill together. */
export const ParcelBills = observer(function ParcelBills() {
  const { t } = useTranslation();
  const store = useLocalStore<SetLogisticsStore>();
  // Only the batch set-up fills the list, so a single bill shows no card.
  if (!store.expressItems.length) return null;
  return (
    <SettingCard caption={t('_logistics.bills')}>
      {store.expressItems.map((item) => (
        <ExpressItemCell key={item.id} item={item} onDelete={(id) => store.leaveOut(id)} />
      ))}
    </SettingCard>
  );
});
