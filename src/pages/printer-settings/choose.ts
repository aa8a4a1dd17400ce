import { i18n } from '@client/base/i18n/i18n';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';

/** Offers the items in an action sheet. */
export function choose<Item>(
  title: string,
  items: readonly Item[],
  nameOf: (item: Item) => string,
  onChoose: (item: Item) => void,
): void {
  actionSheet.showActionSheetWithOptions(
    { title, options: items.map(nameOf), cancelText: i18n.t('cancel') },
    (index) => {
      const item = items[index];
      if (item !== undefined) onChoose(item);
    },
  );
}
