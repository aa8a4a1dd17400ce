/*
 * Connects a `BleScanStore` to the screen: the store scans, matches and upgrades, and this
 * component renders its state. The store lives as long as the view, is handed the latest props
 * after each render, and starts and stops its work in `mount` and `unmount`. Depending on the
 * platform and props, the view shows an "unavailable" message, the upgrade card or the sectioned
 * list. Firmware progress appears in a modal outside this tree, whichever of the three is shown.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles } from '@client/base/theme/theme';
import { bluetooth } from '@client/platform/bluetooth';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { observer } from 'mobx-react-lite';
import {
  type ReactElement,
  type Ref,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useState,
} from 'react';
import { ScrollView, View } from 'react-native';
import { type PrintBleSvc, printBleSvc } from '../service/PrintBleSvc';
import { type BleSection, SectionShowType } from '../service/types';
import { BleScanStore } from './BleScanStore';
import { FirmwareProgress } from './FirmwareProgress';
import { getListStyles } from './listStyles';
import { SectionHeader, type SectionLook } from './SectionHeader';
import { type RowLook, type SectionItem, SectionRow } from './SectionRow';
import type { ScanProps } from './scanProps';
import { UpgradeCard } from './UpgradeCard';

/** Call `loadSectionData` after changing the service's matched printer while the view is mounted. */
export type PrintBleSettingHandle = Pick<
  BleScanStore,
  'sectionData' | 'loadSectionData' | 'matchesToDeviceName'
>;

export interface PrintBleSettingProps extends ScanProps, SectionLook, RowLook {
  /** The host must have started its session. */
  service?: PrintBleSvc;
  /** Scrolls with the list. The view is a list itself: don't put it into a scroll view. */
  listHeaderComponet?: ReactElement;
  /** The upgrade card's close button was pressed. */
  onClose?(): void;
  ref?: Ref<PrintBleSettingHandle>;
}

/** The matched printer may be among the found ones too. */
const keyOf = (item: SectionItem) => `${item.active} ${item.id ?? item.name}`;

/** Finds Bluetooth printers, matches one, chooses its type and upgrades its firmware. */
export const PrintBleSettingView = observer(function PrintBleSettingView(props: PrintBleSettingProps) {
  const { service = printBleSvc, listHeaderComponet, sectionStyle, sectionTitleStyle } = props;
  const { itemStyle, itemTitleStyle, checkedIcon } = props;
  const styles = useStyles(getListStyles);
  const { t } = useTranslation();
  // Created once per mount, so a later change of `service` has no effect. Changed props reach the
  // store through the layout effect below.
  const [store] = useState(() => new BleScanStore(service, props));
  const { firmware, autoMatch } = store;

  // Has no dependency list, so it runs after each render. Layout effects run before ordinary ones,
  // so the props are current when `store.mount` is called.
  useLayoutEffect(() => {
    store.props = props;
  });
  // Hands out the store itself; the handle's type narrows what a host may use.
  useImperativeHandle(props.ref, () => store, [store]);
  // `unmount` is needed to end the periodic rescans and to disconnect the printer when the screen
  // is left.
  useEffect(() => {
    store.mount();
    return () => store.unmount();
  }, [store]);

  // Read during render, so that the observer renders again when it changes and the effect can open
  // or close the dialog.
  const { modalShow } = firmware;
  useEffect(() => {
    // The cleanup hides the dialog both when `modalShow` turns false and when the view unmounts.
    // Neither the mask nor the back key may close it, so that the user cannot dismiss a running
    // upgrade.
    if (!modalShow) return undefined;
    const options = { maskClosable: false, ignoresBackKey: true };
    const dialog = modalPortal.show(<FirmwareProgress store={firmware} />, options);
    return () => void dialog.hide();
  }, [modalShow, firmware]);

  // This and the next early return must stay below the hooks, whose order React requires to be the
  // same in each render.
  if (!bluetooth.isAvailable) {
    return (
      <ScrollView style={styles.list} contentContainerStyle={pageColumn}>
        {listHeaderComponet}
        <EmptyView emptyViewType="FAILED" desc={t('_print.unavailable')} />
      </ScrollView>
    );
  }

  if (props.isPrintUpgrade) {
    // `autoMatch.needClose` lets the user out after an automatic match has failed, even if the
    // host did not ask for a button. Without an `onClose` from the host there is no button in
    // either case.
    const canClose = props.needClose || autoMatch.needClose;
    return (
      <UpgradeCard
        onStart={() => autoMatch.autoUpgradePrinter()}
        onClose={canClose ? props.onClose : undefined}
      />
    );
  }

  // `isAdd` filters the matched printer's section out of the rendering only; `store.sectionData`,
  // and so the handle, still contains it. Pulling down repeats the permission check, just as
  // "Refresh" does.
  return (
    <View style={styles.page}>
      <View style={styles.list}>
        <RefreshListView<SectionItem, BleSection>
          contentContainerStyle={pageColumn}
          mode="SectionList"
          sections={store.sectionData.filter(
            ({ type }) => !(props.isAdd && type === SectionShowType.PrinterPair),
          )}
          keyExtractor={keyOf}
          keyboardShouldPersistTaps="handled"
          refreshState={store.refreshState}
          onHeaderRefresh={() => store.checkBlePermissions()}
          ListHeaderComponent={listHeaderComponet}
          renderSectionHeader={({ section }) => (
            <SectionHeader store={store} section={section} {...{ sectionStyle, sectionTitleStyle }} />
          )}
          renderItem={({ item, section }) => (
            <SectionRow
              store={store}
              type={section.type}
              item={item}
              {...{ itemStyle, itemTitleStyle, checkedIcon }}
            />
          )}
        />
      </View>
    </View>
  );
});
