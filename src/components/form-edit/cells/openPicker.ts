/*
 * Opens the picker that belongs to an item's `chooseType` and stores the choice as a display text
 * and the id to send. `openPicker` finds the function in `pickers`: some open a route through
 * `open`, others show a list directly or hand over to the cell's callback. No picker returns a
 * result; the store is updated later, from the picker's callback.
 */
import { container } from '@client/base/container/storeContainer';
import type { Id } from '@client/contract/session';
import { openEntityPicker, type PickerRoute } from '@/components/entity-picker/openEntityPicker';
import type { PickerRow } from '@/components/entity-picker/pickerRow';
import { ModalSelectList } from '@/components/modal-select-list/ModalSelectList';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { UserStore } from '@/core/session/UserStore';
import { ChooseItemType } from '../formItem';
import { showCountryPicker } from '../showCountryPicker';
import type { FormCellProps } from './FormCellProps';

type Picker = (cell: FormCellProps, open: OpenRoute) => void;

type PickedRow = PickerRow<{ id: Id; sid?: Id }>;

const idOf = ({ id }: PickedRow): Id => id;
/**
 * Falls back on the row's own id if the original record is missing or has no `sid`.
 */
const sidOf = ({ id, originData }: PickedRow) => originData?.sid ?? id;

/** A picker page that returns the chosen rows. Only the first is used. */
const page =
  (route: PickerRoute, idFrom = idOf): Picker =>
  ({ item, store }, open) => {
    const { pk, excludeIds } = (item.extInfo ?? {}) as { pk?: string; excludeIds?: string };
    openEntityPicker(open, route, {
      filterIDs: pk,
      excludeIds,
      // An empty result leaves the item as it was. A row whose id is '' clears both fields,
      // whereas id 0 becomes "0" and keeps its title.
      completeHanlder([first]: PickedRow[]) {
        if (!first) return;
        const paramValue = String(idFrom(first));
        // A row without an id means "none".
        store.updateItemPropsForKey(item.key, { value: paramValue && first.title, paramValue });
      },
    });
  };

const dictionary =
  (editType: 0 | 1): Picker =>
  ({ item, store }, open) =>
    open('ColorSizeEdit', {
      editType,
      ids: item.paramValue || undefined,
      // Names and ids are joined in the same order. Choosing nothing stores two empty strings,
      // which clears the item.
      callback: (chosen) =>
        store.updateItemPropsForKey(item.key, {
          value: chosen.map(({ name }) => name).join(','),
          paramValue: chosen.map(({ sid }) => sid).join(','),
        }),
    });

/**
 * Ids are compared as strings, so account 3 is checked when `paramValue` is "3". The list is read
 * from the container each time the picker opens, as no hook can be used here.
 */
const account: Picker = ({ item, store }) =>
  ModalSelectList.show({
    title: item.title,
    datas: container.resolve(UserStore).accountList.map(({ id, name }) => ({
      title: name,
      checked: String(id) === item.paramValue,
      data: String(id),
    })),
    onConfirm({ items: [chosen] }) {
      if (chosen) {
        store.updateItemPropsForKey(item.key, { value: chosen.title, paramValue: chosen.data });
      }
    },
  });

const country: Picker = ({ item, store }) =>
  showCountryPicker(({ code, native, prefix }) => {
    // On the `phone` item itself the country's name must not replace the number, so that item gets
    // just the prefix. Any other item takes the name and code, and the prefix still goes to the
    // `phone` row.
    if (item.key !== 'phone') store.updateItemPropsForKey(item.key, { value: native, paramValue: code });
    store.updateItemPropsForKey('phone', { subTitle: prefix });
  });

/**
 * Categories and brands send the `sid` of the record; the other page pickers send the row's id.
 */
const pickers: Record<ChooseItemType, Picker> = {
  [ChooseItemType.provider]: page('ProviderSelect'),
  [ChooseItemType.colorids]: dictionary(0),
  [ChooseItemType.sizeids]: dictionary(1),
  [ChooseItemType.category]: page('CustomerCateSelect', sidOf),
  [ChooseItemType.brand]: page('BrandSelect', sidOf),
  [ChooseItemType.area]: page('CitySelect'),
  [ChooseItemType.customer]: page('CustomerSelect'),
  [ChooseItemType.staff]: page('StaffSelect'),
  [ChooseItemType.account]: account,
  [ChooseItemType.country]: country,
  // Does not touch the store. The cell's `chooseCallBack` takes over, and without one nothing
  // happens.
  [ChooseItemType.address]: ({ item, chooseCallBack }) => chooseCallBack?.(item),
};

/** Lets the user choose the value of a choose item. */
export function openPicker(cell: FormCellProps, open: OpenRoute): void {
  // Compared with undefined because `provider` is 0 and would fail a test for truthiness.
  const { chooseType } = cell.item;
  if (chooseType !== undefined) pickers[chooseType](cell, open);
}
