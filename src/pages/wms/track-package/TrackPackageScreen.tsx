/*
 * Renders the page on which scanned parcels get a chosen status. The statuses are loaded first,
 * and until then the page shows only the load status. Codes from the scanner channel and from the
 * camera view take the same path into the store's `handleBarCode`. The store replaces its
 * observables, and the observer draws the chips, the rows and the foot bar from them again.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { KWVisionScannerView } from '@client/qrscanner/KWVisionScannerView';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { CheckRow } from '@/components/setting-rows/SettingRow';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { TrackPackageStore } from './TrackPackageStore';

/**
 * Reading the store's fields during rendering is what subscribes the component, so the observer
 * wrapper is needed for new rows and ticks to appear.
 */
const TrackPackage = observer(function TrackPackage() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The camera view is mounted only while the screen has focus, so it is gone while another screen
  // lies on top.
  const isFocused = useScreenFocus();
  const store = useLocalStore<TrackPackageStore>();
  const { packageStatusList, currentPackageStatus, packageList, currentScanModel, scanModels } = store;
  // `loadPackageList` resolves without a value, so `true` is put in its place as the sign that
  // loading has ended.
  const { value: isLoaded, error, reload } = useLoaded(() => store.loadPackageList().then(() => true));
  const handleCode = (code: string) => store.handleBarCode({ code });
  // Stands above the early return because hooks must run in the same order in each render. A code
  // that arrives before the statuses are there finds no current status, and the store refuses it.
  useScannerCodes(handleCode);

  const numChecked = packageList.filter((row) => row.__checked).length;
  // Compared by identity. With two models this finds the one not in use, so the header button
  // shows what a press switches to.
  const nextModel = scanModels.find((model) => model !== currentScanModel)!;
  if (!isLoaded) {
    return (
      <HeaderPage titleItem={t('parcelStatus')}>
        <LoadStatus error={error} onRetry={reload} />
      </HeaderPage>
    );
  }
  // The chips use the index in `packageStatusList` as their value, and a press turns it back into
  // the status. `numChecked > 0` gives false for an empty selection, where a bare 0 would be
  // passed on as the footer.
  return (
    <HeaderPage
      titleItem={t('parcelStatus')}
      rightItem={
        <HeaderIcon
          name={nextModel.value === 'camera' ? 'camera' : 'scan'}
          label={nextModel.label}
          onPress={() => store.setCurrentScanModel(nextModel)}
        />
      }
      footer={
        numChecked > 0 && (
          <FootBar underForm>
            <Button
              text={t('_wms.changeStatus', {
                status: currentPackageStatus?.name ?? '',
                count: String(numChecked),
              })}
              onPress={() => store.changeChecked()}
            />
          </FootBar>
        )
      }
    >
      {currentScanModel.value === 'camera' && isFocused && (
        <KWVisionScannerView
          windowHeight={140}
          style={styles.camera}
          onRecievedData={(code) => void handleCode(code)}
        />
      )}
      <View style={styles.statuses}>
        <OptionChips
          options={packageStatusList.map((status, value) => ({
            value,
            title: status.name,
            checked: status === currentPackageStatus,
          }))}
          onPress={(index) => store.setCurrentPackageStatus(packageStatusList[index]!)}
        />
      </View>
      <ScrollView contentContainerStyle={styles.column}>
        {!packageList.length && <EmptyView desc={t('_wms.scanParcels')} />}
        <SettingCard>
          {packageList.map((row) => (
            <CheckRow
              key={row.billid}
              label={`#${row.billno}`}
              note={[row.dwname, row.packTime].filter(Boolean).join('\n')}
              value={row.packFlagName}
              checked={row.__checked}
              onPress={() => store.toggle(row)}
            />
          ))}
        </SettingCard>
      </ScrollView>
    </HeaderPage>
  );
});

/**
 * The page gets its store through `useLocalStore`, so it has to be rendered through this wrapper.
 */
export const TrackPackageScreen = withLocalStore(TrackPackage, TrackPackageStore);

/**
 * The camera has a fixed height to leave room for the list, and the column stops growing at 720
 * and is centred on wider screens.
 */
const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    camera: { flex: 0, height: 220 },
    statuses: { padding: space.hSpacingSm, backgroundColor: colors.primaryBackgroundColor },
    column: { width: '100%', maxWidth: 720, alignSelf: 'center', paddingBottom: space.vSpacingMd },
  });
