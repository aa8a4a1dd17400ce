/*
 * Shows one provider of the list as a `PartnerCard` with its summary and action buttons. The
 * page-opening callbacks come from `useProviderActions`, and the store decides whether the balance
 * is passed on. After a due adjustment the provider is loaded again through the store, which
 * replaces its row and so updates the card.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { formatPhone } from '@client/base/util/appUtils';
import type { ProviderRow } from '@client/contract/providers';
import { observer } from 'mobx-react-lite';
import { type PartnerAction, PartnerCard, type PartnerItemProps } from '../partner-list/PartnerCard';
import { isEnabled } from '../partner-list/PartnerListStore';
import type { ProviderStore } from './ProviderStore';
import { useProviderActions } from './useProviderActions';

export const ProviderItem = observer(function ProviderItem(props: PartnerItemProps<ProviderRow>) {
  const { header, originData } = props.data;
  const { id, name, phone, addr, rem, balance } = originData;
  const { t } = useTranslation();
  const store = useLocalStore<ProviderStore>();
  const open = useProviderActions(originData, () => store.loadSingle(id).catch(alertHelper.alert));

  const purchase: PartnerAction = { title: t('_table.purchase'), icon: 'bill', onPress: open.purchase };
  // A disabled provider gets no purchase button, while adjusting dues and the statement stay
  // available. `open.statement` adds the check of the right around this list's own way of opening
  // the detail.
  const actions: PartnerAction[] = [
    ...(isEnabled(originData) ? [purchase] : []),
    { title: t('_partner.dueAdjust'), icon: 'money', onPress: open.pay },
    {
      title: t('partnerStatement'),
      icon: 'chart',
      onPress: open.statement(() =>
        props.openDetail('ProviderDetail', { id, name, showStatement: true }, id),
      ),
    },
  ];
  // The props are spread first so that `actions` and `summary` set here win. Empty parts drop out
  // of the note, so a provider without an address gets no doubled separator.
  return (
    <PartnerCard
      {...props}
      actions={actions}
      summary={{
        name,
        tags: header?.tags,
        note: [formatPhone(phone), addr, rem].filter(Boolean).join(' · '),
        balance: store.showsBalance ? balance : undefined,
      }}
    />
  );
});
