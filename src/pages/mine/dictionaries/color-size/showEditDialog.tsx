/*
 * Connects the store to ModalView for one add or edit dialog. Text, group name and check live in
 * the store; the observer redraws the dialog when they change, and confirm runs the save passed in
 * by the caller.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { i18n } from '@client/base/i18n/i18n';
import { joinWords } from '@client/base/i18n/joinWords';
import { observer } from 'mobx-react-lite';
import { runSave } from '../saveAndRefresh';
import type { ColorSizeEditStore } from './ColorSizeEditStore';
import type { DialogInput, DictGroup } from './colorSizeModel';
import { ModalView } from './ModalView';

interface EditDialog {
  title: string;
  /** An input that this dialog's save would not send. */
  omit?: DialogInput['key'];
  /** Adds the choice of a group. */
  onChooseGroup?(group: DictGroup): void;
  save(): Promise<void>;
}

/**
 * Gives "Add colour" for a new colour and "Edit colour" for an existing one.
 */
export const itemDialogTitle = ({ title }: ColorSizeEditStore, isNew = false) =>
  joinWords(i18n.t(isNew ? 'addPrefix' : 'edit'), title.toLowerCase());

/** Shows the store's inputs in a dialog that stays open until its save succeeds or the user cancels. */
export function showEditDialog(
  store: ColorSizeEditStore,
  { title, omit, onChooseGroup, save }: EditDialog,
): void {
  // Blocks a second confirm while a save runs. It is released only after a failed save, so a late
  // tap on a closing dialog cannot save twice.
  let isSaving = false;

  async function confirm() {
    if (isSaving) return;
    isSaving = true;
    if (await runSave(save)) dialog.hide();
    else isSaving = false;
  }

  // The index is valid because dropList is this same store list. An index without a group is
  // ignored.
  function chooseGroup(index: number) {
    const group = store.allGroupDatas[index];
    if (!group) return;
    store.setDropName(group.name);
    onChooseGroup?.(group);
  }

  const Dialog = observer(() => {
    // ModalView reports positions in this filtered list, so the text handler goes through the key.
    // If the second of three inputs is omitted, index 1 means the third one.
    const inputs = store.inputs.filter(({ key }) => key !== omit);
    return (
      <ModalView
        title={title}
        inputs={inputs}
        enableCheck={store.may('disable') ? store.enableCheck : undefined}
        dropList={onChooseGroup && store.allGroupDatas}
        dropName={store.dropName}
        dropPlaceholder={i18n.t('chooseGroup')}
        selectDropDownItem={chooseGroup}
        onChangeText={(text, index) => store.setInputText(inputs[index]!.key, text)}
        onChangeChecked={(enable) => store.setCheckData(enable ? 0 : 1)}
        onCancel={() => {
          // Cancelling must also clear the store, or the abandoned text and group name would still
          // be there for the next dialog.
          dialog.hide();
          store.resetInputValue();
          store.resetDropName();
        }}
        onConfirm={confirm}
      />
    );
  });
  // A tap beside the dialog does not close it, so leaving without a save goes through the cancel
  // handler and its resets.
  const dialog = modalPortal.show(<Dialog />, { maskClosable: false });
}
