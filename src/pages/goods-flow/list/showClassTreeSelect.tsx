/*
 * Opens a bottom sheet with the goods classes as a tree and hands the tapped one to a callback.
 * Classes are turned into the code, value and parentCode form of the tree, and the tapped entry is
 * turned back into a class.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { TreeCheckListView } from '@/components/tree-check-list/TreeCheckListView';

export interface ClassItem {
  id: string;
  name?: string;
  parentid?: string;
}

/** The id of the entry that stands for every class. */
export const ALL_CLASSES = '-1';

interface ClassTreeOptions {
  items: readonly ClassItem[];
  selectItem?: ClassItem;
  /**
   * Gets a list of exactly one class, without its parentid. It is not called when the sheet is
   * closed without a choice.
   */
  completeHanlder(list: [ClassItem]): void;
}

function Sheet({ onClose, children }: PropsWithChildren<{ onClose(): void }>) {
  const { height } = useWindowDimensions();
  return (
    <ModalWrap title={i18n.t('class')} onClose={onClose}>
      <View style={{ height: height * 0.6, flexShrink: 1 }}>{children}</View>
    </ModalWrap>
  );
}

/** Opens the goods classes as a tree in a bottom sheet. */
export function showClassTreeSelect({ items, selectItem, completeHanlder }: ClassTreeOptions): void {
  // A parentid of '0', a missing one and one that is not a number all give an empty parentCode,
  // while '12' is kept as it is.
  const entries = [{ id: ALL_CLASSES, name: i18n.t('allClass') }, ...items].map(
    ({ id, name = '', parentid }: ClassItem) => ({
      code: id,
      value: name,
      parentCode: Number(parentid) ? parentid : '',
    }),
  );
  // The callbacks use sheet before it is assigned in the text, which works because they run only
  // after show has returned.
  const sheet = slideModal.show(
    <Sheet onClose={() => sheet.hide()}>
      <TreeCheckListView
        data={entries}
        selectItem={{ code: selectItem?.id ?? ALL_CLASSES }}
        tapItemHandler={({ code, value }) => {
          sheet.hide();
          completeHanlder([{ id: code, name: value }]);
        }}
      />
    </Sheet>,
    { slideModalType: 'bottom', maskClosable: true, isSwipeable: false, containerStyle: sheetColumn },
  );
}
