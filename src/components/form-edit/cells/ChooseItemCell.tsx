import { punctuateList } from '@client/base/i18n/punctuate';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { Keyboard } from 'react-native';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { ChooseItemType, FormItemType, sameValue } from '../formItem';
import { ClearButton, CopyButton } from './CellButtons';
import { cellPropsOf, type FormCellProps, textOf } from './FormCellProps';
import { openPicker } from './openPicker';
import { useOpenPage } from './useOpenPage';

/** Their names are joined by commas, for the pages that read them. */
const LISTS: readonly unknown[] = [ChooseItemType.colorids, ChooseItemType.sizeids];

/** A value that is chosen on another page. */
export function ChooseItemCell(props: FormCellProps) {
  const { item, store } = props;
  const open = useOpenPage();
  const value = textOf(item.value);

  function choose() {
    Keyboard.dismiss();
    if (item.type !== FormItemType.push) openPicker(props, open);
    // A form item cannot tie the type of its callback to its route.
    else if (item.pushScreen)
      open(item.pushScreen, { callback: item.pushCallBack } as RouteParams<RouteName>);
  }

  return (
    <FormEditCell
      {...cellPropsOf(item)}
      value={LISTS.includes(item.chooseType) ? punctuateList(value) : value}
      subTitle={item.needCopy && value ? <CopyButton text={value} /> : undefined}
      valueAction={
        value && !item.disabled && !item.noDel ? (
          <ClearButton slopX={5} onPress={() => store.updateItemPropsForKey(item.key, sameValue(''))} />
        ) : undefined
      }
      onValueClick={choose}
    />
  );
}
