import { observer } from 'mobx-react-lite';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { DISCOUNT_KEY, shownDiscountFault, takeBillDiscount } from '../items/billDiscount';
import { type BillFormItem, BillFormItemType, itemText, sameValue } from '../items/billFormItem';
import type { ItemForm } from '../items/itemPickers';
import { BillFormEditView } from '../widgets/form/BillFormEditView';
import type { ItemActions } from './BillFormConfig';

interface BillItemSectionProps {
  store: CoreBillFormStore;
  /** Takes the changes in place of the store. */
  form?: ItemForm;
  items: readonly BillFormItem[];
  options: ItemActions;
}

/** Form items that write their changes into a bill store and open their pickers. */
export const BillItemSection = observer(function BillItemSection({
  store,
  form = store,
  items,
  options,
}: BillItemSectionProps) {
  const setText = (text: string, { key }: BillFormItem) =>
    form.updateFormItemPropsForKey(key, sameValue(text));

  /** The lines follow each valid entry at once, since a save does not wait for the input to lose the focus. */
  function typeDiscount(text: string) {
    store.updateFormItemPropsForKey(DISCOUNT_KEY, { value: text });
    takeBillDiscount(store, text, options.onDiscountChange);
  }

  function take(item: BillFormItem) {
    const { key, type, value, paramValue } = item;
    if (type === BillFormItemType.choose || type === BillFormItemType.tag)
      options.pickers?.[key]?.(item, form);
    else if (type === BillFormItemType.imagePicker)
      form.updateFormItemPropsForKey(key, { value, paramValue });
    else if (key === DISCOUNT_KEY) typeDiscount(itemText(item));
    else setText(itemText(item), item);
  }

  function pickerOf(item: BillFormItem) {
    const picker = options.pickers?.[item.key];
    return picker && (() => picker(item, form));
  }

  /** A refused discount stays in its input, where it keeps the bill from being saved. */
  function leave(item: BillFormItem) {
    if (item.key === DISCOUNT_KEY && !shownDiscountFault(store))
      store.updateFormItemPropsForKey(item.key, { value: store.maindiscountValue });
    options.onItemBlur?.(item);
  }

  return (
    <BillFormEditView
      items={items}
      discoThanOneOpen={store.discoThanOneOpen}
      renderDiyItem={(item) => options.renderDiyItem?.(item, form)}
      renderChooseExtra={options.renderChooseExtra}
      onItemClick={take}
      onInputBlur={(_, item) => leave(item)}
      onDateValueChange={setText}
      onTextAreaInput={setText}
      onTextAreaBlur={leave}
      textAreaPicker={pickerOf}
    />
  );
});
