/*
 * Shows the editor of the default pay way above a list of accounts, where a tick hides the
 * account. The store delivers the accounts by type and the hidden ids, and a press on a row goes
 * back through the store to change one id.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { CheckRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { ParamEditor } from './ParamEditor';
import { PayItemsSettingStore } from './PayItemsSettingStore';
import { paramName } from './paramTree';

const DEFAULT_PAY_WAY = 'sales_cash_autosum';

const PayItems = observer(function PayItems() {
  const { t } = useTranslation();
  const store = useLocalStore<PayItemsSettingStore>();
  const hidden = store.needHideAccountIds;

  // Hides a visible account and brings back a hidden one, judged by the ids of the last render.
  // The set holds text, so callers pass String(id): a numeric 7 would never match '7'. A failed
  // change is reported in an alert.
  const toggle = (id: string) =>
    (hidden.has(id) ? store.removeSelectedAccountId(id) : store.addSelectedAccountId(id)).catch(
      alertHelper.alert,
    );

  return (
    <SettingsPage title={t('_settings.payItems')}>
      <ParamEditor store={store.param} code={DEFAULT_PAY_WAY} caption={paramName(DEFAULT_PAY_WAY)} />
      <SettingCard caption={t('_settings.hideAccounts')}>
        {store.accountGroups.flatMap(({ title, accounts }) =>
          accounts.map(({ id, name }) => (
            <CheckRow
              key={id}
              label={name}
              value={title}
              checked={hidden.has(String(id))}
              onPress={() => toggle(String(id))}
            />
          )),
        )}
      </SettingCard>
    </SettingsPage>
  );
});

export const PayItemsSettingView = withLocalStore(PayItems, PayItemsSettingStore);
