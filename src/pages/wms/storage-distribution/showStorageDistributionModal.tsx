import { slideModal } from '@client/base/dialogs/slideModal';
import { StorageDistribution } from './StorageDistribution';
import type { StorageDistributionProps } from './StorageDistributionStore';

/** Opens the sheet that shows where the stock of a style lies. */
export function showStorageDistributionModal(props: StorageDistributionProps): void {
  const sheet = slideModal.show(<StorageDistribution {...props} onClose={() => sheet.hide()} />);
}
