import { optionPickerModal } from '@client/ui/option-picker/optionPickerModal';

export interface CopyAsOption<Key extends string> {
  key: Key;
  title: string;
  options?: { isReturn?: boolean };
}

interface CopyAsChoice<Key extends string> {
  viewTitle: string;
  optionItems: readonly CopyAsOption<Key>[];
  confirmHandler(key: Key, options: CopyAsOption<Key>['options']): void;
  cancelHandler?(): void;
}

/** The list of bill kinds that a bill can be copied into. It closes itself. */
export const copyAsDialog = {
  show<Key extends string>({ viewTitle, optionItems, confirmHandler, cancelHandler }: CopyAsChoice<Key>) {
    optionPickerModal.show({
      viewTitle,
      // A sale and a return share their route.
      optionItems: optionItems.map((item, index) => ({ key: String(index), title: item.title, item })),
      confirmHandler: ({ item }) => confirmHandler(item.key, item.options),
      cancelHandler,
    });
  },
  dismiss: optionPickerModal.dismiss,
};
