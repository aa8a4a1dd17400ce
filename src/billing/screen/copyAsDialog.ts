import { optionPickerModal } from '@client/vek-component/option-picker/optionPickerModal';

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
  show<Key extends string>({ confirmHandler, ...list }: CopyAsChoice<Key>) {
    optionPickerModal.show({
      ...list,
      confirmHandler: ({ key, options }) => confirmHandler(key, options),
    });
  },
  dismiss: optionPickerModal.dismiss,
};
