import { useTranslation } from '@client/base/i18n/localization';
import { MixScreen } from '@client/vek-component/layout/MixScreen';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { StorageAdmin } from './StorageAdmin';

/** Adds and disables storage locations. */
export function EditStorageScreen() {
  const { t } = useTranslation();
  return (
    <MixScreen>
      <NavigationHeader titleItem={t('manageLocations')} />
      <StorageAdmin type="edit" />
    </MixScreen>
  );
}

/** Prints the labels of storage locations. */
export function PrintStorageCodeScreen() {
  const { t } = useTranslation();
  return (
    <MixScreen>
      <NavigationHeader titleItem={t('manageLocations')} />
      <StorageAdmin type="printCode" />
    </MixScreen>
  );
}
