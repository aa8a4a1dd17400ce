import { container } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { GoodsUploadQueueStore } from './GoodsUploadQueueStore';

/** Asks before the session changes, because pictures that are not uploaded yet end with it. */
export async function mayDropUploads(): Promise<boolean> {
  const { hasActiveTasks } = container.resolve(GoodsUploadQueueStore);
  return !hasActiveTasks || askToConfirm(i18n.t('_setting.dropUploads'));
}
