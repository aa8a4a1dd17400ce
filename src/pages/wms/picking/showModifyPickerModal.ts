/*
 * Opens the staff selection for a picking task and saves the chosen person as its picker. The
 * caller hears of it through `onSuccess`, and only after the server has accepted the change.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import type { Entity } from '@client/vek-component/form/fieldValues';
import { STAFF_SELECT_CONFIG } from '@client/vek-component/select/selectConfigs';
import { showSelectPage } from '@client/vek-component/select/showSelectPage';
import { PickingApi } from './PickingApi';

interface ModifyPickerProps {
  /** The picking task. */
  waveId: Id;
  /**
   * Preselected when given; without it the selection starts empty.
   */
  initialStaff?: Entity;
  onSuccess(): void;
}

/** Lets the user hand a picking task to somebody else. */
export function showModifyPickerModal({ waveId, initialStaff, onSuccess }: ModifyPickerProps): void {
  showSelectPage({
    ...STAFF_SELECT_CONFIG,
    title: i18n.t('pickingStaff'),
    value: initialStaff && [initialStaff],
    onChange: async ([picker]) => {
      // An empty selection changes nothing, so a task can't lose its picker here.
      if (!picker) return;
      const { ok } = await runWithLoading(
        () => PickingApi.modifyPicker({ jsonParam: { waveId, assignStaffId: picker.id } }),
        { success: i18n.t('warehouseChangesSaved') },
      );
      // After a failure the caller is not told to refresh.
      if (ok) onSuccess();
    },
  });
}
