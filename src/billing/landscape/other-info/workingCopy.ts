import { action } from 'mobx';
import type { CoreBillFormStore } from '../../CoreBillFormStore';
import { DISCOUNT_KEY } from '../../items/billDiscount';
import { type BillFormItem, getFormItem } from '../../items/billFormItem';
import type { ItemForm } from '../../items/itemPickers';

/** The store's other information, and every further item for which the two panes have no place. */
function panelItems(store: CoreBillFormStore): BillFormItem[] {
  const placed = [store.partnerItem?.key, store.staffItem?.key, store.chargesKey, DISCOUNT_KEY, 'prodate'];
  const { basicItems, basicPersonalItems, secondaryItems, otherInfoItems } = store;
  const items = new Set([...basicItems, ...basicPersonalItems, ...secondaryItems, ...otherInfoItems]);
  return [...items].filter(({ key, hidden }) => !hidden && !placed.includes(key));
}

export const setOtherInfoMiddleData = action((store: CoreBillFormStore, items: readonly BillFormItem[]) => {
  store.otherInfoMiddleData = items.map((item) => getFormItem(item));
});

/**
 * Starts a working copy of the bill's other information in `otherInfoMiddleData`. Inputs and pickers write to
 * `form`; the bill changes only on `commit`.
 */
export function openWorkingCopy(store: CoreBillFormStore) {
  setOtherInfoMiddleData(store, panelItems(store));
  const edits = new Map<string, Partial<BillFormItem>>();
  const steps: (() => void)[] = [];

  const form: ItemForm = {
    afterCommit: (step) => steps.push(step),
    updateFormItemPropsForKey: action((key, fields) => {
      const copy = store.otherInfoMiddleData.find((item) => item.key === key);
      if (!copy) return undefined;
      Object.assign(copy, fields);
      edits.set(key, { ...edits.get(key), ...fields });
      return undefined;
    }),
  };

  /** Writes only the edited fields back, since the bill's items may have changed meanwhile. Returns those items. */
  const commit = action(() => {
    for (const [key, fields] of edits) store.updateFormItemPropsForKey(key, fields);
    for (const step of steps) step();
    return [...edits.keys()].flatMap((key) => store.fromItemsMap.get(key) ?? []);
  });

  return { form, commit };
}
