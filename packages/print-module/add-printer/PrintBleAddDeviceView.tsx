/*
 * Hosts the add-printer flow around one AddPrinterStore, which holds the entries and decides what
 * is shown. `store.panel` picks between entry by hand and the configuration view, and the
 * connection type picks the scrolling container around them. Mount and unmount of the store follow
 * this component, and its `modalShow` flag opens the closing tip of a set-up. Saving goes through
 * the store, and `onDone` runs after a truthy result.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles } from '@client/base/theme/theme';
import { useInsets } from '@client/base/window/useInsets';
import { ConnectType } from '@client/contract/printerConfig';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { HeaderBar } from '@client/vek-component/navigation/HeaderBar';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { getListStyles } from '../scan-screen/listStyles';
import { PrintBleSettingView } from '../scan-screen/PrintBleSettingView';
import type { ScanProps } from '../scan-screen/scanProps';
import { type PrintBleSvc, printBleSvc } from '../service/PrintBleSvc';
import { type AddPrinterProps, AddPrinterStore } from './AddPrinterStore';
import { getAddStyles } from './addStyles';
import { ByHandPanel } from './ByHandPanel';
import type { ChooseTemplate } from './PrintBleTemplateView';
import { PrintConfigView } from './PrintConfigView';
import { SetUpTip } from './SetUpTip';

export interface PrintBleAddDeviceProps extends AddPrinterProps, Pick<ScanProps, 'matchBleAddress'> {
  /** The host must have started its session. */
  service?: PrintBleSvc;
  /** Without it no template can be chosen. */
  chooseTemplate?: ChooseTemplate;
  /** Shows a header. */
  needNavi?: boolean;
  /** Shows the header's back arrow. */
  onBack?(): void;
}

/** Adds a printer by its QR code, its number or a Bluetooth match, and edits its settings. */
export const PrintBleAddDeviceView = observer(function PrintBleAddDeviceView(props: PrintBleAddDeviceProps) {
  const { service = printBleSvc, configStore, matchBleAddress, isFromBT, isPrintUpgrade, needClose } = props;
  const list = useStyles(getListStyles);
  const styles = useStyles(getAddStyles);
  const { t } = useTranslation();
  const { bottom } = useInsets();
  // The initialiser runs for the first render, so later renders keep the same store and the
  // entries in it.
  const [store] = useState(() => new AddPrinterStore(service, props));
  // Refreshed on every render, because the store outlives the props it was built with.
  // PrintConfigView, for one, reaches `configStore` through `store.props`.
  store.props = props;
  useEffect(() => {
    store.mount();
    return () => store.unmount();
  }, [store]);

  const { id, connectTypeId, scene, modalShow } = store.state;
  // The flag drives the tip: it opens when `modalShow` turns true, and the cleanup hides it when
  // the flag drops or the screen unmounts. The tip's button calls `completeSetUp`, and the options
  // rule out closing by the mask or the back key, which would skip that call.
  useEffect(() => {
    if (!modalShow) return undefined;
    const options = { maskClosable: false, ignoresBackKey: true };
    const tip = modalPortal.show(<SetUpTip onDone={() => store.completeSetUp()} />, options);
    return () => void tip.hide();
  }, [modalShow, store]);

  async function save() {
    if (await store.save()) props.onDone?.();
  }

  const isByHand = store.panel === 'byHand';
  const title = id === undefined ? t('_print.devices.add') : t('_print.add.settings');
  // The same content goes into either container below. For Bluetooth it becomes the header of the
  // device list, so that form and devices scroll together; otherwise it gets a ScrollView.
  // Changing between the two mounts the content anew, which loses no entries since they live in
  // the store.
  const content = isByHand ? (
    <ByHandPanel store={store} />
  ) : (
    <PrintConfigView store={store} chooseTemplate={props.chooseTemplate} />
  );
  // While the number is entered by hand, the back arrow returns to the previous panel instead of
  // leaving the screen. The save button appears for the 'form' panel alone, and its padding adds 8
  // to the bottom inset: an inset of 34 gives 42.
  return (
    <View style={list.page}>
      {props.needNavi && (
        <HeaderBar
          titleItem={isByHand ? t('_print.add.byHandTitle') : title}
          rightItem={<HeaderWord text={t('_print.add.scan')} onPress={() => configStore.scanCode()} />}
          onBack={isByHand ? () => store.setManualAdd(false) : props.onBack}
        />
      )}
      {connectTypeId === ConnectType.bluetooth ? (
        <PrintBleSettingView
          ref={store.bleSettingViewRef}
          sceneId={scene}
          listHeaderComponet={content}
          {...{ service, matchBleAddress, isFromBT, isPrintUpgrade, needClose }}
        />
      ) : (
        <ScrollView style={list.list} contentContainerStyle={pageColumn} keyboardShouldPersistTaps="handled">
          {content}
        </ScrollView>
      )}
      {store.panel === 'form' && (
        <View style={[styles.foot, { paddingBottom: bottom + 8 }]}>
          <ActionButton size="large" title={t('save')} buttonStyle={styles.footButton} onPress={save} />
        </View>
      )}
    </View>
  );
});
