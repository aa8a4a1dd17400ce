/*
 * Puts a camera button in the form header, which passes each scanned code to the store through the
 * shared feedback helper. The store decides both whether the button exists and what a code does.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import {
  type LocationScanStore,
  openLocationScanCamera,
  scanLocationCodeWithFeedback,
} from '@/components/stock-selector/locationScan';
import { useTheme } from '@/theme/useTheme';

interface LocationForm extends Pick<LocationScanStore, 'locationScanEnabled' | 'tryHandleLocationCode'> {
  isLocationScanReadonly(): boolean;
}

/** Scans the storage location of a bill with the camera. */
export const FormHeadLocationScanBtn = observer(function FormHeadLocationScanBtn({
  store,
}: {
  store: LocationForm;
}) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // This return must stay below the hooks: React needs the same hooks on each render, and the
  // store can switch the button on or off.
  if (!store.locationScanEnabled || store.isLocationScanReadonly()) return null;
  const scan = () =>
    openLocationScanCamera((code) =>
      scanLocationCodeWithFeedback(store, code, { source: 'formHead camera scan' }),
    );
  return (
    <HeaderIcon
      name="saomaruku"
      label={t('picker.scanLocation')}
      color={colors.primaryThemeColor}
      onPress={scan}
    />
  );
});
