/*
 * Derives from a record's delflag whether it is disabled, and from that the chip, the menu texts
 * and the operation on offer. isDisabled is the one place that reads the flag, so the helpers
 * can't disagree.
 */
import { i18n } from '@client/base/i18n/i18n';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import type { CellTag, MoreAction } from '@/components/table-list-cell/TableListCellItem';

export type Operation = 'enable' | 'disable';

interface Switchable {
  name: string;
  delflag?: string | number;
}

/**
 * The flag may be a string or a number: '1' and 1 both mean disabled. A missing flag becomes NaN
 * and counts as enabled.
 */
export const isDisabled = ({ delflag }: Switchable) => Number(delflag) === 1;

/** The operation that changes a shop's or staff member's state. */
export const operationFor = (record: Switchable): Operation => (isDisabled(record) ? 'enable' : 'disable');

const operationTitle = (record: Switchable) => i18n.t(isDisabled(record) ? 'enable' : 'disableStop');

/**
 * Returns a tag for enabled records too, marked as hidden, so callers can list it without a
 * condition.
 */
export const stateTag = (record: Switchable): CellTag => ({
  title: i18n.t('disabledStop'),
  hide: !isDisabled(record),
});

export const operationAction = (record: Switchable): MoreAction => ({
  key: operationFor(record),
  title: operationTitle(record),
  iconSrc: isDisabled(record) ? 'check' : 'close',
  visible: true,
});

/** Offers to edit a record, and to enable or disable it. */
export function showRecordMenu(
  record: Switchable,
  onEdit: () => void,
  onOperate: (operation: Operation) => void,
) {
  // Only disabling is marked as destructive; enabling is not.
  actionSheet.showActionSheetWithOptions(
    {
      title: record.name,
      options: [i18n.t('edit'), operationTitle(record)],
      destructiveIndex: isDisabled(record) ? undefined : 1,
      cancelText: i18n.t('cancel'),
    },
    (index) => {
      // The indexes follow the order of `options`. Any other index changes nothing.
      if (index === 0) onEdit();
      else if (index === 1) onOperate(operationFor(record));
    },
  );
}
