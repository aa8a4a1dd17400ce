/*
 * Renders the form for the configuration being edited, with extra rows for cloud printers and
 * print programs. Rows keep no copy of the values: each one reads the store's draft, asks for a
 * new value in a dialog or a choice list, and writes it back through the store, which re-renders
 * the observers. The port choice, the languages and the template link depend on the server or on a
 * saved configuration, so those rows adapt or stay hidden when the data is absent.
 */
import { useModuleStore } from '@client/base/container/storeContainer';
import { alertHelper, type InputOptions } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { ConnectType } from '@client/contract/printerConfig';
import type { PrintLanguage } from '@client/contract/printing';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { useNavigation } from '@/core/navigation/useNavigation';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import type { BleSettingStore } from './BleSettingStore';
import { choose } from './choose';
import { isProgram } from './editedConfig';
import { printerPurposeList, purposeNameOf } from './printerPurposeList';

interface InputRowProps extends Pick<InputOptions, 'placeholder' | 'keyboardType' | 'maxLength'> {
  label: string;
  value?: string;
  onChange(text: string): void;
}

/** A value that is typed in a dialog. */
function InputRow({ label, value, onChange, maxLength = 30, ...field }: InputRowProps) {
  // The dialog starts from the current value, and nothing is written until it is confirmed.
  const ask = () =>
    alertHelper.alertInput({
      title: label,
      defaultValue: value,
      maxLength,
      ...field,
      // Trimming here means that callers receive blanks as an empty text and need no check of
      // their own.
      confirmHandler: (text) => onChange(text.trim()),
    });
  // An empty value shows the placeholder in the row itself, as a prompt to fill it in.
  return <SettingRow label={label} value={value || field.placeholder} onPress={ask} />;
}

const CloudRows = observer(function CloudRows({ store }: { store: BleSettingStore }) {
  const { t } = useTranslation();
  // A configuration without a devicePort shows the default entry of the port list.
  const { code, params } = store.printConfig;
  const [hasPorts, setHasPorts] = useState(false);
  useEffect(() => {
    // Guards against late replies: if the number changes from A to B while A is still being asked
    // for, the cleanup sets this to false and the answer for A no longer reveals the port row.
    let isCurrent = true;
    // Hides the ports of the previous number while the new one is looked up. They stay hidden if
    // the lookup rejects, as it does for an unsaved printer or a box with one port.
    setHasPorts(false);
    if (code)
      store.loadClouldBoxType().then(
        () => isCurrent && setHasPorts(true),
        () => {},
      );
    return () => {
      isCurrent = false;
    };
  }, [store, code]);

  return (
    <SettingCard>
      <InputRow
        label={t('deviceNumber')}
        placeholder={t('enterDeviceNumber')}
        value={code}
        onChange={(text) => store.setDeviceNumber(text)}
      />
      {hasPorts && (
        <SettingRow
          label={t('_printing.usbPort')}
          value={store.USBPortList.find(({ value }) => value === (params?.devicePort ?? ''))?.label}
          onPress={() =>
            choose(
              t('_printing.usbPort'),
              store.USBPortList,
              ({ label }) => label,
              ({ value }) => store.changeParams({ devicePort: value }),
            )
          }
        />
      )}
    </SettingCard>
  );
});

const ProgramRows = observer(function ProgramRows({ store }: { store: BleSettingStore }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { params } = store.printConfig;
  // The store method is async and can reject when the printer model can't be looked up, so the
  // failure is shown here.
  const takeCode = (text: string) => void store.updatePrinterInfo(text).catch(alertHelper.alert);
  // Codes from the scanner hook and from the Scan page opened below go through the same handler,
  // so both fill the draft alike.
  useScannerCodes(takeCode);

  return (
    <SettingCard>
      <SettingRow
        label={t('_printing.scanProgram')}
        note={[params?.proxyId, params?.name].filter(Boolean).join(' · ')}
        onPress={() =>
          navigation.navigate('Scan', {
            shouldGoBackWhenRecieve: true,
            // Wrapped so that only the text is passed on, whatever else the Scan page may hand
            // over.
            completeHanlder: (text) => takeCode(text),
          })
        }
      />
      <InputRow
        label={t('printIP')}
        placeholder={t('inputIP')}
        value={params?.ipaddr}
        onChange={(ipaddr) => store.setProgramAddress({ ipaddr })}
      />
      <InputRow
        label={t('printerPort')}
        placeholder={t('enterPort')}
        value={params?.port}
        onChange={(port) => store.setProgramAddress({ port })}
      />
      <SettingRow label={t('_print.setUp.test')} onPress={() => store.printerTest()} />
    </SettingCard>
  );
});

/** The fields of the edited configuration. */
export const PrintModeRows = observer(function PrintModeRows() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const store = useModuleStore<BleSettingStore>();
  const { printConfig, connectType, offersLanguages } = store;
  // The copies row accepts digits only: "3" is stored as 3, while "2x" or a blank entry is stored
  // as 0 and shown as empty. A missing language is matched to the default entry of the list.
  const { scene, printCount, printLanguage = '', params } = printConfig;
  // Computed on each render, so the template row appears once the draft has an id and a user is
  // signed in.
  const templateUrl = store.getPrintTemplateLinkUrl();
  useEffect(() => {
    // A failure needs no alert, because the built-in languages remain available.
    if (store.offersLanguages)
      store.loadPrintLanguages().catch((error) => kwlog(`loadPrintLanguages ${error}`));
  }, [store]);

  // Covers two cases with one text: the default entry, which has no description, and a stored code
  // that is not in the list, for which the lookup finds nothing.
  const languageName = (language?: PrintLanguage) => language?.desc || t('default');
  return (
    <>
      {connectType === ConnectType.cloud && <CloudRows store={store} />}
      {isProgram(printConfig) && <ProgramRows store={store} />}
      <SettingCard>
        <SettingRow
          label={t('_printing.purpose')}
          value={purposeNameOf(scene)}
          onPress={() =>
            choose(t('_printing.purpose'), printerPurposeList, purposeNameOf, (chosen) =>
              store.change({ scene: chosen }),
            )
          }
        />
        {connectType !== ConnectType.bluetoothProgram && (
          <InputRow label={t('name')} value={params?.rem} onChange={(rem) => store.changeParams({ rem })} />
        )}
        <InputRow
          label={t('printCopies')}
          value={printCount ? String(printCount) : ''}
          keyboardType="number-pad"
          maxLength={2}
          onChange={(text) => store.change({ printCount: /^\d+$/.test(text) ? Number(text) : 0 })}
        />
        {offersLanguages && (
          <SettingRow
            label={t('_printing.language')}
            value={languageName(store.printLanugeList.find(({ code }) => code === printLanguage))}
            onPress={() =>
              choose(t('_printing.language'), store.printLanugeList, languageName, ({ code }) =>
                store.change({ printLanguage: code }),
              )
            }
          />
        )}
        {templateUrl ? (
          <SettingRow
            label={t('_printing.template')}
            onPress={() =>
              navigation.navigate('WebView', { url: templateUrl, title: t('_printing.template') })
            }
          />
        ) : null}
      </SettingCard>
    </>
  );
});
