/*
 * Draws the settings form of the add-printer screen from the state of AddPrinterStore.
 * PrintConfigView chooses between the add panel and the form, which is made up of the bound
 * device, the rows for the connection type and the rows for printing. The rows hold no values
 * themselves: edits go to the store, and the observers render again from its state. The template
 * row hands the current draft to `chooseTemplate`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles } from '@client/base/theme/theme';
import { ConnectType } from '@client/contract/printerConfig';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { optionPickerModal } from '@client/vek-component/option-picker/optionPickerModal';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { getListStyles } from '../scan-screen/listStyles';
import { connectTypeNameOf } from '../service/configs';
import type { AddPrinterStore } from './AddPrinterStore';
import { getAddStyles } from './addStyles';
import { ChoiceRow, InputRow, LinkRow } from './fieldRows';
import type { ChooseTemplate } from './PrintBleTemplateView';
import { configOf, isProgramType } from './printerDraft';

/**
 * The numbers are strings because `printnum` is stored and shown as one: choosing '2' calls
 * `change({ printnum: '2' })`.
 */
const COPIES = ['1', '2', '3', '4'].map((key) => ({ key, name: key }));

type Props = { store: AddPrinterStore };
type FormProps = Props & { chooseTemplate?: ChooseTemplate };

/**
 * Needs no `observer`, since it reads the store in its press handlers and not while rendering.
 * Showing store state here would call for one.
 */
function AddPanel({ store }: Props) {
  const list = useStyles(getListStyles);
  const styles = useStyles(getAddStyles);
  const { t } = useTranslation();
  return (
    <View style={styles.panel}>
      <EText style={[list.heading, styles.centred]}>{t('_print.add.heading')}</EText>
      <ActionButton
        size="large"
        title={t('_print.add.byCode')}
        onPress={() => store.props.configStore.scanCode()}
      />
      <ActionButton
        size="large"
        type="outlined"
        title={t('_print.add.byHand')}
        onPress={() => store.setManualAdd(true)}
      />
    </View>
  );
}

/** The print program or cloud box whose code was read. */
const BoundDevice = observer(function BoundDevice({ store }: Props) {
  const list = useStyles(getListStyles);
  const styles = useStyles(getAddStyles);
  const { t } = useTranslation();
  const { printConfig, clientId, printerTypeName, connectTypeId } = store.state;
  // An empty `printConfig` means that no code has been read, and gives the hint to scan. Otherwise
  // a Bluetooth program is titled by its printer type and other devices by their client id. With
  // the application name "App" and the client id "A1" the note reads "App A1".
  const [title, note] = printConfig
    ? [
        connectTypeId === ConnectType.bluetoothProgram ? printerTypeName : clientId,
        `${store.service.getApplicationName()} ${clientId}`,
      ]
    : [t('_print.add.noDevice'), t('_print.add.scanHint')];
  // The QR image is keyed by its text, so a new code mounts a new image instead of updating the
  // old one.
  return (
    <View style={[styles.panel, styles.bound]}>
      {printConfig ? <KWQRCodeImage key={printConfig} value={printConfig} size={60} /> : null}
      <View style={styles.fill}>
        <EText style={list.heading}>{title}</EText>
        <EText style={list.caption}>{note}</EText>
      </View>
    </View>
  );
});

const DeviceRows = observer(function DeviceRows({ store }: Props) {
  const { t } = useTranslation();
  const { state, usbPorts } = store;
  // Program types are reached by address and port, and can be tested from here with the values in
  // the store.
  if (isProgramType(state.connectTypeId)) {
    return (
      <>
        <InputRow
          label={t('_print.add.address')}
          value={state.ipaddr}
          onChangeText={(ipaddr) => store.change({ ipaddr })}
        />
        <InputRow
          label={t('_print.add.port')}
          keyboardType="number-pad"
          value={state.port}
          onChangeText={(port) => store.change({ port })}
        />
        <LinkRow label={t('_print.setUp.test')} onPress={() => store.onPrintTest()} />
      </>
    );
  }
  // Bluetooth asks for an optional password alone, because the device itself is picked in the list
  // that PrintBleAddDeviceView puts below this form.
  if (state.connectTypeId === ConnectType.bluetooth) {
    return (
      <InputRow
        secureTextEntry
        label={t('_print.add.password')}
        placeholder={t('_print.add.optional')}
        value={state.password}
        onChangeText={(password) => store.change({ password })}
      />
    );
  }
  // The remaining types are identified by their number. Typing updates the store on each change,
  // while `getCloundBoxType` waits until the field loses focus, so it does not run for half a
  // number. The port row appears once there are ports to choose from, and stays without a value
  // until `devicePort` matches one of their keys.
  return (
    <>
      <InputRow
        label={t('_print.add.number')}
        value={state.code}
        onChangeText={(code) => store.setDeviceNumber(code)}
        onBlur={() => store.getCloundBoxType()}
      />
      {usbPorts.length > 0 && (
        <ChoiceRow
          label={t('_print.add.usbPort')}
          value={usbPorts.find(({ key }) => key === state.devicePort)?.name}
          choices={usbPorts}
          onChoose={(devicePort) => store.change({ devicePort })}
        />
      )}
    </>
  );
});

const PrintRows = observer(function PrintRows({ store, chooseTemplate }: FormProps) {
  const { t } = useTranslation();
  const { state, printUseType } = store;
  const { scene, printnum, printLanguage, printLanugeList, templateid = 1 } = state;
  // The state keeps the scene as a string, to match the choice keys, while `getTemplates` takes a
  // number: '3' is passed as 3. The hook runs even without `chooseTemplate`, as hooks may not be
  // conditional. Until the templates arrive, the row shows no name.
  const { value: templates } = useLoaded(() => store.props.configStore.getTemplates(Number(scene)), scene);
  // The row and the picker share this list, so a language without a description has the same
  // fallback title in both.
  const languages = printLanugeList.map(({ code, desc }) => ({
    code,
    title: desc || t('_print.add.default'),
    isCurrent: code === printLanguage,
  }));
  // The picker gets the languages as they were at the last render, with the current one marked.
  // The store changes in the confirm handler, so scrolling through the options alone alters
  // nothing.
  const onChooseLanuage = () =>
    optionPickerModal.show({
      scale: 0.6,
      viewTitle: t('_print.add.chooseLanguage'),
      optionItems: languages,
      confirmHandler: ({ code }) => store.change({ printLanguage: code }),
    });

  // `configOf(state)` builds the configuration at the moment of the press, so the template view
  // sees edits that are not saved yet, such as a scene just changed.
  return (
    <>
      <ChoiceRow
        label={t('_print.add.use')}
        value={printUseType.find(({ type }) => type === scene)?.name}
        choices={printUseType.map(({ type, name }) => ({ key: type, name }))}
        onChoose={(key) => store.onSegPrinerUseTypeChange(key)}
      />
      <ChoiceRow
        label={t('_print.add.copies')}
        value={printnum}
        choices={COPIES}
        onChoose={(key) => store.change({ printnum: key })}
      />
      {languages.length > 0 && (
        <LinkRow
          label={t('_print.add.language')}
          value={languages.find(({ code }) => code === printLanguage)?.title}
          onPress={onChooseLanuage}
        />
      )}
      {chooseTemplate && (
        <LinkRow
          label={t('_print.add.template')}
          value={templates?.find(({ id }) => id === templateid)?.name}
          onPress={() => chooseTemplate(configOf(state))}
        />
      )}
      {state.connectTypeId !== ConnectType.bluetoothProgram && (
        <InputRow
          label={t('_print.add.remark')}
          placeholder={t('_print.add.optional')}
          value={state.rem}
          onChangeText={(rem) => store.change({ rem })}
        />
      )}
    </>
  );
});

/** The add panel until a printer is identified, and then that printer's settings. */
export const PrintConfigView = observer(function PrintConfigView({ store, chooseTemplate }: FormProps) {
  const styles = useStyles(getAddStyles);
  const { t } = useTranslation();
  const { connectTypeId, printConfig } = store.state;
  // Built once for both panels below, so the connection type can be changed before a printer is
  // identified as well as after.
  const connectTypeRow = (
    <ChoiceRow
      label={t('_print.add.connectType')}
      value={connectTypeNameOf(connectTypeId)}
      choices={store.connectTypes.map((key) => ({ key, name: connectTypeNameOf(key) }))}
      onChoose={(key) => store.onSegDeviceTypeChange(key)}
    />
  );
  // The 'byHand' panel does not get here, because PrintBleAddDeviceView renders ByHandPanel in its
  // place. What is left after this branch is the form.
  if (store.panel === 'add') {
    return (
      <>
        <AddPanel store={store} />
        <View style={styles.block}>{connectTypeRow}</View>
      </>
    );
  }
  // A Bluetooth program shows the box even before a code is read, and then BoundDevice asks for a
  // scan. For other types an empty `printConfig` hides the box, for instance when the number was
  // typed in.
  const isBound = connectTypeId === ConnectType.bluetoothProgram || printConfig !== '';
  return (
    <>
      {isBound && <BoundDevice store={store} />}
      <View style={styles.block}>
        {connectTypeRow}
        <DeviceRows store={store} />
      </View>
      <View style={styles.block}>
        <PrintRows store={store} chooseTemplate={chooseTemplate} />
      </View>
    </>
  );
});
