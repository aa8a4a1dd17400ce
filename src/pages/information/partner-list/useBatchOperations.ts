/*
 * Carries a batch operation from the menu to its run. The header press opens the menu, the pick is
 * remembered and turns on the store's select mode, and the bar's press then runs the picked
 * operation on the checked ids.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { useRef, useState } from 'react';
import type { PartnerListStore, PartnerRow } from './PartnerListStore';

export interface BatchOperations {
  /** The operation that the user picked for the checked rows. */
  label: string;
  onHeaderRightClick(): void;
  onMultiOpClick(): void;
}

/** Lets the user pick an operation, check rows for it, and run it on all of them. */
export function useBatchOperations<Row extends PartnerRow>(
  store: PartnerListStore<Row>,
  reload: () => void,
  editSeveral: (ids: string) => void,
): BatchOperations {
  const { t } = useTranslation();
  // An index into operations; -1 means that nothing has been picked, which gives an empty label
  // and nothing to run.
  const [picked, setPicked] = useState(-1);
  // A ref, so that a second press sees the change at once, without waiting for a render.
  const isMenuOpen = useRef(false);

  async function run(operation: () => Promise<void>) {
    await runWithLoading(operation, { success: t('success').trim() });
    // Some of the rows may have been changed before a failure.
    reload();
  }

  // The menu shows these labels in this order and returns an index, so picked is valid only while
  // the order stays the same.
  const operations = [
    { key: 'edit', label: t('edit'), run: () => editSeveral(store.checkedIds.join(',')) },
    { key: 'disable', label: t('disableStop'), run: () => run(() => store.setCheckedEnabled(false)) },
    { key: 'enable', label: t('enable'), run: () => run(() => store.setCheckedEnabled(true)) },
  ];

  return {
    label: operations[picked]?.label ?? '',

    onHeaderRightClick() {
      // Clearing comes first for both directions, so select mode starts with no checked rows and
      // cancelling leaves none behind.
      store.uncheckAll();
      if (store.isSelectMode) {
        store.setCheckbox(false);
        return;
      }
      if (isMenuOpen.current) return;
      isMenuOpen.current = true;
      showBottomModalMenus(
        { topTitle: t('batchActions'), options: operations.map(({ label }) => label) },
        (index) => {
          // Picking and dismissing must both reset the flag, or the menu could not be opened
          // again.
          isMenuOpen.current = false;
          setPicked(index);
          store.setCheckbox(true);
        },
        () => {
          isMenuOpen.current = false;
        },
      );
    },

    onMultiOpClick() {
      if (!store.checkedIds.length) {
        toast.show(t('selectedHintPrefix').trim());
        return;
      }
      const operation = operations[picked];
      if (!operation) return;
      // Leaving select mode keeps the rows checked, and the operation depends on that: it reads
      // checkedIds only when it runs.
      store.setCheckbox(false);
      operation.run();
    },
  };
}
