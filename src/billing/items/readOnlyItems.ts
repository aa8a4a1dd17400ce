import { type BillFormItem, BillFormSectionType, itemText } from './billFormItem';

/** Makes the items of a bill read-only, and hides those of its further facts that have no value. */
export const readOnlyItems = (items: readonly BillFormItem[]): BillFormItem[] =>
  items.map((item) => {
    const isEmpty = item.groupName === BillFormSectionType.accessary && !itemText(item);
    return Object.assign(item, { disabled: true, hidden: item.hidden || isEmpty });
  });
