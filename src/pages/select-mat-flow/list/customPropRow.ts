/*
 * Turns one custom goods property into a filter row. The property's type number picks the control,
 * and its children become options only where that control is a choice.
 */
import { i18n } from '@client/base/i18n/i18n';
import { type FilterOption, type FilterRow, SearchType } from '@/components/list-filter/filterRow';
import type { GoodsCustomProp } from '@/core/session/userData';

const NUMBER = 1;
const SINGLE_CHOICE = 3;
const MULTIPLE_CHOICE = 4;

/** The filter row of a property that the account has added to its goods. */
export function customPropRow({ code, name, parenttypeid, children }: GoodsCustomProp): FilterRow {
  const row = { key: `customizeProps.${code}`, title: name, placeholder: name, value: '', paramValue: '' };
  const options = children.map(
    ({ name: title, sid }): FilterOption => ({ title, paramValue: sid, isSelected: false }),
  );
  // `switch` compares strictly, so `Number` makes "3" and 3 reach the same case.
  switch (Number(parenttypeid)) {
    case NUMBER:
      return { ...row, type: SearchType.SearchTypeInput, keyboardType: 'decimal-pad' };
    case SINGLE_CHOICE: {
      // Selected from the start with an empty `paramValue`. The multiple choice gets no such entry
      // and starts with nothing selected.
      const all = { title: i18n.t('all'), paramValue: '', isSelected: true };
      return {
        ...row,
        type: SearchType.SearchTypeSingleSelect,
        popoverVisible: false,
        data: [all, ...options],
      };
    }
    case MULTIPLE_CHOICE:
      return { ...row, type: SearchType.SearchTypeMutilSelect, popoverVisible: false, data: options };
    // An unlisted or non-numeric type becomes a plain text field.
    default:
      return { ...row, type: SearchType.SearchTypeInput };
  }
}
