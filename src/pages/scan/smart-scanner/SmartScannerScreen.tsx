/*
 * Lets the user find a Bluetooth scanner, connect or disconnect it and try it out. The search
 * store belongs to the page and supplies the nearby devices, while the global scanner store holds
 * the connection, which is therefore not tied to this page. Opening the page starts a search and
 * leaving it stops the search. Choosing a device stops the search before connecting, and codes
 * read by the scanner then appear in the row of the connected device.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { bluetooth } from '@client/platform/bluetooth';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { type SmartScanner, SmartScannerStore } from '@/core/scan/SmartScannerStore';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ScannerSearchStore } from './ScannerSearchStore';

/**
 * `withLocalStore` provides the search store that `Devices` reads with `useLocalStore`. Without
 * Bluetooth `Devices` is not mounted, so no search starts and no permission is requested.
 */
export const SmartScannerScreen = withLocalStore(function SmartScannerPage() {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('_scan.scanner')} />
      {bluetooth.isAvailable ? (
        <Devices />
      ) : (
        <EmptyView emptyViewType="FAILED" desc={t('_scan.noBluetooth')} />
      )}
    </View>
  );
}, ScannerSearchStore);

/**
 * Has to be an observer: the device list, the busy state and the connection all change in MobX
 * stores, outside React state.
 */
const Devices = observer(function Devices() {
  const search = useLocalStore<ScannerSearchStore>();
  const store = useGlobalData(SmartScannerStore);
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  // Shown under the connected scanner, so that the user can try it.
  const [lastCode, setLastCode] = useState<string>();
  // Only codes from the scanner are displayed. A code from another source gets the `noBill`
  // feedback and leaves the last one in place.
  useScannerCodes((code, source) => (source === 'scanner' ? setLastCode(code) : scanFeedback.noBill()));

  // The search runs without being awaited, because it turns its own failures into `problem`. The
  // cleanup also covers leaving while a permission prompt is open, since `stop` then keeps the
  // discovery from starting.
  useEffect(() => {
    search.search();
    return () => void search.stop();
  }, [search]);

  async function connect(device: SmartScanner) {
    // Awaited so that the request to cancel has finished before the connection begins. `stop` only
    // logs a failed cancellation, so that does not prevent connecting.
    await search.stop();
    await store.connectScanner(device);
  }

  // Read once for each render and used twice: for the row at the top, and to leave the same
  // address out of the nearby devices, so that a connected scanner is not listed twice.
  const connected = store.currConnScanner;
  return (
    <>
      <ScrollView contentContainerStyle={styles.column}>
        {connected && (
          <>
            <EText style={styles.caption}>{t('connected')}</EText>
            <DeviceRow
              device={connected}
              note={lastCode && t('labelValue', { label: t('codeScanned'), value: lastCode })}
            >
              <Button kind="word" text={t('_scan.disconnect')} onPress={() => store.disconnectScanner()} />
            </DeviceRow>
          </>
        )}
        <EText style={styles.caption}>{t('_scan.nearbyDevices')}</EText>
        {search.devices
          .filter(({ mac }) => mac !== connected?.mac)
          .map((device) => (
            <Pressable key={device.mac} accessibilityRole="button" onPress={() => connect(device)}>
              <DeviceRow device={device}>
                {store.isConnecting && store.scanner?.mac === device.mac ? (
                  <ActivityIndicator color={colors.primaryThemeColor} />
                ) : (
                  <IconFont name="open" size={18} color={colors.tertiaryInfoColor} />
                )}
              </DeviceRow>
            </Pressable>
          ))}
        {search.problem && <EmptyView emptyViewType="FAILED" desc={search.problem} />}
      </ScrollView>
      <FootBar>
        <Button
          kind="main"
          text={t('_scan.searchDevices')}
          busy={search.isSearching}
          style={styles.column}
          onPress={() => search.search()}
        />
      </FootBar>
    </>
  );
});

/**
 * The address stands in for a missing name, and also for a missing or empty note. The connected
 * row therefore shows its address until the first code is read.
 */
function DeviceRow({ device, note, children }: { device: SmartScanner; note?: string; children: ReactNode }) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <EText numberOfLines={1} style={styles.name}>
          {device.name ?? device.mac}
        </EText>
        <EText numberOfLines={1} style={styles.note}>
          {note || device.mac}
        </EText>
      </View>
      {children}
    </View>
  );
}

/**
 * `column` is shared by the scrolled content and the search button, which keeps the two aligned.
 */
const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    column: pageColumn,
    caption: { padding: space.hSpacingSm, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    row: {
      minHeight: list.listHeightLg,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    texts: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
