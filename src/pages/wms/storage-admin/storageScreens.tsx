/*
 * Both screens show the same StorageAdmin component under the same title, and only the type that
 * they pass, 'edit' or 'printCode', sets them apart.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { StorageAdmin } from './StorageAdmin';

/** Adds and disables storage locations. */
export function EditStorageScreen() {
  const { t } = useTranslation();
  return (
    <HeaderPage titleItem={t('manageLocations')}>
      <StorageAdmin type="edit" />
    </HeaderPage>
  );
}

/** Prints the labels of storage locations. */
export function PrintStorageCodeScreen() {
  const { t } = useTranslation();
  return (
    <HeaderPage titleItem={t('manageLocations')}>
      <StorageAdmin type="printCode" />
    </HeaderPage>
  );
}
