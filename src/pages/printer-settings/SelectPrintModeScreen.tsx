/*
 * Shows the edit page for the draft held in the store, with saving at the bottom and, for an entry
 * opened from the list, deletion in the header. Bluetooth configurations get the form on top of
 * the printer search, and the other types get the form alone. Saving hands the store and the
 * search view's data to handleSaveConfig, and the page closes only if that reports success.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { ConnectType } from '@client/contract/printerConfig';
import {
  type PrintBleSettingHandle,
  PrintBleSettingView,
} from '@client/print-module/scan-screen/PrintBleSettingView';
import type { SceneId } from '@client/print-module/service/types';
import { observer } from 'mobx-react-lite';
import { type Ref, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { useNavigation } from '@/core/navigation/useNavigation';
import { useStyles } from '@/theme/withPropsStyles';
import { askToDelete } from './askToDelete';
import { BleSettingStore, connectionNameOf } from './BleSettingStore';
import { handleSaveConfig } from './handleSaveConfig';
import { PrintModeRows } from './PrintModeRows';
import { useBlePrintService } from './useBlePrintService';
import { WarehouseBleSettingStore } from './WarehouseBleSettingStore';

/**
 * The form is passed in as the header of the search view's list, so both scroll together and no
 * outer ScrollView is needed.
 */
function BluetoothRows({ scene, printerView }: { scene: SceneId; printerView: Ref<PrintBleSettingHandle> }) {
  const service = useBlePrintService();
  return (
    service && (
      <PrintBleSettingView
        ref={printerView}
        service={service}
        sceneId={scene}
        listHeaderComponet={<PrintModeRows />}
      />
    )
  );
}

/** Edits one printer configuration. */
const PrintMode = observer(function PrintMode() {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const navigation = useNavigation();
  const store = useModuleStore<BleSettingStore>();
  const { connectType, currentItem, printConfig } = store;
  // Stays null for types other than Bluetooth, whose save therefore passes no section data.
  const printerView = useRef<PrintBleSettingHandle>(null);

  function leave() {
    // Runs after a save or a deletion has finished, by which time the user may have moved on.
    // Without the focus check it would close whichever page is then on top.
    if (navigation.isFocused() && navigation.canGoBack()) navigation.goBack();
  }

  async function save() {
    // A falsy result keeps the page open with the draft intact, so the user can correct it and
    // save again.
    if (await handleSaveConfig(store, printerView.current?.sectionData)) leave();
  }

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={connectionNameOf(connectType)}
        rightItem={currentItem && t('delete')}
        onRightItemClick={() => currentItem && askToDelete(store, currentItem, leave)}
      />
      <View style={layout.body}>
        {connectType === ConnectType.bluetooth ? (
          <BluetoothRows scene={printConfig.scene} printerView={printerView} />
        ) : (
          <ScrollView contentContainerStyle={styles.column}>
            <PrintModeRows />
          </ScrollView>
        )}
      </View>
      <FootBar>
        <Button kind="main" text={t('save')} style={styles.column} onPress={save} />
      </FootBar>
    </View>
  );
});

const layout = StyleSheet.create({ body: { flex: 1 } });

export const SelectPrintModeScreen = withModuleStore(PrintMode, BleSettingStore);
/**
 * Takes the same store class as the warehouse list, so it finds the draft prepared there. That
 * store also turns the language row off.
 */
export const WarehouseSelectPrintModeScreen = withModuleStore(PrintMode, WarehouseBleSettingStore);
