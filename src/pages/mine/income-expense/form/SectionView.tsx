/*
 * Draws one line of a bill form from the items of its section and writes each edit back to the
 * store, which owns the data. BillFormEditView reports edits through callbacks and leaves its
 * custom items to renderItem, which answers with either a delete button or a category list. Both
 * components are observers, so a change that the store makes to observable data they read shows up
 * without local state.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { DropDownHandle } from '@client/ui/drop-down/dropDownBase';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { ValueText } from '@client/vek-component/form-edit-cell/ValueText';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { View } from 'react-native';
import { type BillFormItem, itemText, sameValue } from '@/billing/items/billFormItem';
import { BillFormEditView } from '@/billing/widgets/form/BillFormEditView';
import { DropDownList } from '@/components/drop-down/DropDownList';
import type { BillSection, IncomeExpenseFormStore } from './IncomeExpenseFormStore';

interface SectionViewProps {
  store: IncomeExpenseFormStore;
  section: BillSection;
  index: number;
}

/** One line of the bill: a category, its amount and a remark. */
export const SectionView = observer(function SectionView({ store, section, index }: SectionViewProps) {
  const { t } = useTranslation();
  // Edits find their line by this key, because the index shifts when an earlier line is deleted.
  // Only the deletion itself goes by index.
  const { key: lineKey } = section;

  // The amount takes its own way through setAmount. For other keys the text serves both as the
  // shown value and as the value that is sent.
  function take({ key, value }: BillFormItem) {
    if (key === 'money') store.setAmount(lineKey, String(value));
    else store.updateSectionItemPropsForKey(lineKey, key, sameValue(String(value)));
  }

  function renderItem(item: BillFormItem) {
    const { key, title } = item;
    // This item holds no input: its title numbers the line, and its action deletes the line unless
    // the form is disabled.
    if (key === 'order') {
      const remove = (
        <HeaderIcon name="delete" label={t('delete')} onPress={() => store.deleteSectionAtIndex(index)} />
      );
      return (
        <FormEditCell
          title={title}
          arrowHidden
          value=""
          valueAction={store.isDisabled ? undefined : remove}
        />
      );
    }
    return <CategoryCell store={store} lineKey={lineKey} item={item} testID={`category_${index}`} />;
  }

  return (
    <BillFormEditView
      items={section.items}
      onItemClick={take}
      onInputBlur={(_, { key, paramValue }) =>
        store.updateSectionItemPropsForKey(lineKey, key, sameValue(paramValue))
      }
      renderDiyItem={renderItem}
    />
  );
});

interface CategoryCellProps {
  store: IncomeExpenseFormStore;
  lineKey: BillSection['key'];
  item: BillFormItem;
  testID: string;
}

const CategoryCell = observer(function CategoryCell({ store, lineKey, item, testID }: CategoryCellProps) {
  // Lets a press on the title open the same list as a press on the value.
  const list = useRef<DropDownHandle>(null);

  // The index counts within store.finCategorys, the very array that the list shows, so the entry
  // exists. Its title is shown and its key is sent.
  function choose(index: number) {
    const { title: value, key: paramValue } = store.finCategorys[index]!;
    store.updateSectionItemPropsForKey(lineKey, item.key, { value, paramValue });
  }

  return (
    <FormEditCell
      title={item.title}
      isRequired={item.isRequired}
      onTitleClick={() => list.current?.open()}
      value={
        <View style={{ flex: 1, flexDirection: 'row' }}>
          <DropDownList
            ref={list}
            items={store.finCategorys}
            testID={testID}
            dropdownExtStyle={{ height: 200, width: 200 }}
            contentView={
              <View style={{ minHeight: 44, flexDirection: 'row', alignItems: 'center' }}>
                <ValueText text={itemText(item)} placeholder={item.placeholder} numberOfLines={2} />
              </View>
            }
            onItemClickAtIndex={choose}
          />
        </View>
      }
    />
  );
});
