import { useTranslation } from '@client/base/i18n/localization';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { ValueText } from '@client/vek-component/form-edit-cell/ValueText';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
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
  const { key: lineKey } = section;

  function take({ key, value }: BillFormItem) {
    if (key === 'money') store.setAmount(lineKey, String(value));
    else store.updateSectionItemPropsForKey(lineKey, key, sameValue(String(value)));
  }

  function renderItem(item: BillFormItem) {
    const { key, title, isRequired, placeholder } = item;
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
    return (
      <FormEditCell
        title={title}
        isRequired={isRequired}
        value={
          <View style={{ flex: 1, flexDirection: 'row' }}>
            <DropDownList
              items={store.finCategorys}
              testID={`category_${index}`}
              dropdownExtStyle={{ height: 200, width: 200 }}
              contentView={
                <View style={{ minHeight: 44, flexDirection: 'row', alignItems: 'center' }}>
                  <ValueText text={itemText(item)} placeholder={placeholder} numberOfLines={2} />
                </View>
              }
              onItemClickAtIndex={(at) => {
                const { title: value, key: paramValue } = store.finCategorys[at]!;
                store.updateSectionItemPropsForKey(lineKey, key, { value, paramValue });
              }}
            />
          </View>
        }
      />
    );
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
