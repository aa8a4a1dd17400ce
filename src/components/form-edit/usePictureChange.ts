import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { toError } from '@client/platform/crash-report/toError';
import { useState } from 'react';
import type { StoredPicture } from './ChooseImageGridView';

type Pictures = (StoredPicture | string)[];

/**
 * Stores the new list of an image grid and reports the outcome. Use `gridKey` as the grid's key: it changes after a
 * failure, so that the grid shows only the stored images.
 */
export function usePictureChange(storedCount: number, store: (images: Pictures) => Promise<unknown>) {
  const [failures, setFailures] = useState(0);
  async function change(images: Pictures) {
    const isAdding = images.length > storedCount;
    if (isAdding) toast.loading();
    try {
      await store(images);
      if (isAdding) toast.success(i18n.t('uploaded'));
    } catch (error) {
      if (isAdding) toast.dismiss();
      alertHelper.alert(toError(error));
      setFailures(failures + 1);
    }
  }
  return { gridKey: failures, change };
}
