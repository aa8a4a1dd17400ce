/*
 * Opens the picker that belongs to a search row and converts its result into the label, the value
 * to send and, for tags, the extra data of that row. `openFilterPicker` finds the entry in
 * `PICKERS`; the entry opens a page or dialog, and the outcome comes back later through
 * `onChosen`. The row itself is not changed here, so the caller must store the reported choice.
 * Several names or ids are mostly kept as comma-separated text, in matching order.
 */
import { container } from '@client/base/container/storeContainer';
import type { LabelTypeEnum, SysLabel } from '@client/contract/colorTags';
import type { Id } from '@client/contract/session';
import { showColorTag } from '@/components/color-tag/showColorTag';
import { openEntityPicker, type PickerRoute } from '@/components/entity-picker/openEntityPicker';
import type { PickerRow } from '@/components/entity-picker/pickerRow';
import type { TreeEntry } from '@/components/tree-check-list/treeItems';
import type { Navigation } from '@/core/navigation/Navigation';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { UserStore } from '@/core/session/UserStore';
import { type FilterRow, SearchPushType } from './filterRow';

type Choice = Pick<FilterRow, 'value' | 'paramValue' | 'extInfo'>;

type PageRow = Omit<FilterRow, 'list'>;

type Picker = (row: PageRow, open: OpenRoute, onChosen: (choice: Choice) => void) => void;

/**
 * A missing text becomes an empty entry instead of being dropped, so names and ids keep matching
 * positions: 'A', undefined, 'C' gives "A,,C".
 */
const joined = (texts: readonly unknown[]) => texts.map((text) => text ?? '').join(',');

type Row = PickerRow<{ id: Id; sid?: Id }>;

/** A page that returns a list of picked records. Its "none" row clears the filter. */
const entities =
  (route: PickerRoute, idOf = ({ id }: Row): Id | undefined => id): Picker =>
  ({ canMultiple, paramValue, extInfo }, open, onChosen) =>
    openEntityPicker(open, route, {
      ...(extInfo && { options: extInfo }),
      ...(canMultiple && { canMultiple, selectIds: String(paramValue ?? '') }),
      ...(route === 'CustomerSelect' && { hiddenAdd: container.resolve(UserStore).horizontalMode }),
      completeHanlder: (rows: Row[]) => {
        // Only rows with an id count, so picking just the "none" row reports empty strings. A
        // single record keeps its id's own type, while several are joined: one id 3 stays 3, but 3
        // and 4 become "3,4".
        const picked = rows.filter(({ id }) => id);
        onChosen({
          value: joined(picked.map(({ title }) => title)),
          paramValue: picked.length > 1 ? joined(picked.map(idOf)) : ((picked[0] && idOf(picked[0])) ?? ''),
        });
      },
    });

/**
 * For pages that use this, the original record's `sid` is sent instead of the row's id. A single
 * record without one sends an empty string.
 */
const sidOf = ({ originData }: Row) => originData?.sid;

const colorsOrSizes =
  (editType: 0 | 1): Picker =>
  ({ paramValue }, open, onChosen) =>
    open('ColorSizeEdit', {
      editType,
      ids: paramValue,
      // An empty result is reported too: both fields become empty strings, which clears the
      // filter.
      callback: (picked) =>
        onChosen({
          value: joined(picked.map(({ name }) => name)),
          paramValue: joined(picked.map(({ sid }) => sid)),
        }),
    });

/** A dictionary page in its select mode. An empty result is not reported. */
const dictionary =
  (
    route: 'GoodsDesignerList' | 'ShippingSpaceList' | 'GoodsExecStandardList',
    shown: 'name' | 'title',
  ): Picker =>
  (_row, open, onChosen) =>
    open(route, {
      mode: 'select',
      // Only the first record is used. A record without a `sid` reports 0, which `filterParamsOf`
      // sends only if the rules have `sendsZero`.
      completeHanlder([picked]) {
        if (!picked) return;
        const { title, originData } = picked;
        onChosen({ value: shown === 'title' ? title : originData?.name, paramValue: originData?.sid ?? 0 });
      },
    });

/**
 * Rebuilds the selection for a page that is opened again by pairing names and codes by position:
 * "Coats,Shirts" with "3,4" gives Coats 3 and Shirts 4. This relies on names without commas. An
 * empty `value` gives an empty selection, whatever `paramValue` holds.
 */
const chosenCodes = ({ value, paramValue }: PageRow): TreeEntry[] => {
  const codes = String(paramValue ?? '').split(',');
  return value ? value.split(',').map((name, index) => ({ value: name, code: Number(codes[index]) })) : [];
};

/**
 * The reverse of `chosenCodes`: both lists must be joined in the same order for the pairs to be
 * restored.
 */
const choiceOfCodes = (picked: readonly TreeEntry[]): Choice => ({
  value: joined(picked.map(({ value }) => value)),
  paramValue: joined(picked.map(({ code }) => code)),
});

/** A remembered or preset row has only the ids of its tags. */
function chosenTags({ value, paramValue, extInfo }: PageRow): Pick<SysLabel, 'id'>[] {
  // The label decides first: without one no tag is preselected, even if ids or tag records are
  // still present. After that, an array of ids takes precedence over the records in `extInfo`.
  if (!value) return [];
  if (Array.isArray(paramValue)) return paramValue.map((id) => ({ id }));
  return (extInfo?.['value'] as SysLabel[] | undefined) ?? [];
}

/**
 * The `Record` type requires an entry for each `SearchPushType`, so a new enum member fails the
 * type check until it has a picker here.
 */
const PICKERS: Record<SearchPushType, Picker> = {
  [SearchPushType.SearchPushTypeShop]: entities('ShopSelect'),
  [SearchPushType.SearchPushTypeStaff]: entities('StaffSelect'),
  [SearchPushType.SearchPushTypeProvider]: entities('ProviderSelect'),
  [SearchPushType.SearchPushTypeCustomer]: entities('CustomerSelect'),
  [SearchPushType.SearchPushTypeBrand]: entities('BrandSelect', sidOf),
  [SearchPushType.SearchPushTypeCustCate]: entities('CustomerCateSelect', sidOf),
  [SearchPushType.SearchPushTypePackStatus]: entities('PackStatusSelect', sidOf),
  [SearchPushType.SearchPushTypeColor]: colorsOrSizes(0),
  [SearchPushType.SearchPushTypeSize]: colorsOrSizes(1),
  [SearchPushType.SearchPushTypeDesigner]: dictionary('GoodsDesignerList', 'name'),
  [SearchPushType.SearchPushTypeLocation]: dictionary('ShippingSpaceList', 'name'),
  [SearchPushType.SearchPushTypeExecStandard]: dictionary('GoodsExecStandardList', 'title'),
  [SearchPushType.SearchPushTypeColorTag]: (row, _open, onChosen) =>
    showColorTag({
      isInFilter: true,
      labelType: row.extInfo?.['labelType'] as LabelTypeEnum,
      value: chosenTags(row),
      // The ids stay an array, the form that `chosenTags` recognises on the next opening. With no
      // tags an empty string is reported instead, because `filterParamsOf` would treat an empty
      // array as a given value and send it. The full records go into a copy of `extInfo`, which
      // keeps `labelType` for the next opening.
      onChange: (tags) =>
        onChosen({
          value: joined(tags.map(({ name }) => name)),
          paramValue: tags.length > 0 ? tags.map(({ id }) => id) : '',
          extInfo: { ...row.extInfo, value: tags },
        }),
    }),
  [SearchPushType.SearchPushTypeMats]: (_row, open, onChosen) =>
    open('SelectMats', {
      mode: 'singleChoose',
      // If the page returns an empty list, nothing is reported and the row keeps its earlier
      // choice.
      onChoose: ([style]) => style && onChosen({ value: style.name, paramValue: style.id }),
    }),
  [SearchPushType.SearchPushTypeCategory]: (row, open, onChosen) =>
    open('CategoryMultiCheck', {
      selectedItems: chosenCodes(row),
      // This page wraps the picked entries in an object, whereas the department page passes the
      // list directly.
      callback: ({ selectedItems }) => onChosen(choiceOfCodes(selectedItems)),
    }),
  [SearchPushType.SearchPushTypeDepartment]: (row, open, onChosen) =>
    open('DepartmentMultiCheck', {
      selectedItems: chosenCodes(row),
      enableMultiSelect: row.canMultiple,
      callback: (picked) => onChosen(choiceOfCodes(picked)),
    }),
};

/** Opens a search row's picker page. Rows without a standard picker are handled by their screen. */
export function openFilterPicker(
  row: PageRow,
  navigation: Pick<Navigation, 'navigate'>,
  onChosen: (choice: Choice) => void,
): void {
  // `navigate` is handed over detached from its object, so it must work without `this`. For a row
  // without a `searchPushType`, `onChosen` is not called.
  if (row.searchPushType) PICKERS[row.searchPushType](row, navigation.navigate, onChosen);
}
