/*
 * Shows a sheet with switches and a logistics company that write straight into the print settings
 * of the global `VAVUzoStore`. There is no confirm step and no local copy: a change goes to the
 * store at once, and closing the sheet only hides it. The same settings object decides elsewhere
 * whether a delivery is followed by automatic printing.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { Switch } from '@client/ui/switch/Switch';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { showLogisticsProviderSelect } from '../printing/showLogisticsProviderSelect';
import { VAVUzoStore } from '../printing/VAVUzoStore';

/** Lets the user choose what is printed after a delivery. */
export function showConfigModal(): void {
  // The callback refers to `sheet` before it is assigned. That works because it runs only when the
  // sheet is closed, after `show` has returned.
  const sheet = slideModal.show(<ConfigView onClose={() => sheet.hide()} />);
}

/**
 * Being an observer, the view renders again when observable settings that it read have changed.
 */
const ConfigView = observer(function ConfigView({ onClose }: { onClose(): void }) {
  const store = useGlobalData(VAVUzoStore);
  const config = store.autoPrintAfterSendConfig;
  // Each first entry is a field name of the settings, used both to read the switch's value and to
  // write it back. `as const` keeps the names literal, so a name that the settings lack fails the
  // type check.
  const switches = [
    ['open', i18n.t('_sendGoods.printAlone')],
    ['boxLabel', i18n.t('_sendGoods.boxLabels')],
    ['express', i18n.t('_sendGoods.waybills')],
    ['eTicket', i18n.t('_sendGoods.tickets')],
  ] as const;

  // The company chosen before is passed as the current one. A new choice is stored with its name
  // as well as its id, so the cell can show it without looking the company up.
  const chooseCompany = () =>
    showLogisticsProviderSelect({
      providerId: config.expressCompanyInfo?.providerId,
      onChange: ({ id, name }) =>
        store.setAutoPrintAfterSendConfig({ expressCompanyInfo: { providerId: id, name } }),
    });

  return (
    <TallSheet title={i18n.t('_sendGoods.printAfter')} style={styles.sheet} onClose={onClose}>
      {switches.map(([name, title]) => (
        <View key={name}>
          <FormEditCell
            arrowHidden
            title={title}
            valueAction={
              <Switch
                aria-label={title}
                value={config[name]}
                onChange={(isOn) => store.setAutoPrintAfterSendConfig({ [name]: isOn })}
              />
            }
          />
          <DividerLineH />
        </View>
      ))}
      <FormEditCell
        title={i18n.t('logisticsCompany')}
        value={config.expressCompanyInfo?.name}
        placeholder={i18n.t('chooseLogisticsCompany')}
        onItemClick={chooseCompany}
      />
    </TallSheet>
  );
});

const styles = StyleSheet.create({ sheet: { height: 'auto' } });
