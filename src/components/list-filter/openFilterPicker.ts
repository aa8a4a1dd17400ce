import type { PickedCode, PickedRow, PickerParams } from '@/components/entity-picker/PickerParams';
import type { Navigation } from '@/core/navigation/Navigation';
import type { OpenRoute, RouteAccepting } from '@/core/navigation/RouteParamList';
import { type FilterRow, type FilterValue, SearchPushType } from './filterRow';

type Choice = Pick<FilterRow, 'value' | 'paramValue'>;

type Picker = (row: FilterRow, open: OpenRoute, onChosen: (choice: Choice) => void) => void;

const joined = (texts: readonly unknown[]) => texts.map((text) => text ?? '').join(',');

/** A page that returns a list of picked records. */
const entities =
  (
    route: RouteAccepting<PickerParams>,
    idOf: (entity: PickedRow) => FilterValue | undefined = ({ id }) => id,
  ): Picker =>
  ({ canMultiple, paramValue, extInfo }, open, onChosen) =>
    open(route, {
      ...(extInfo && { options: extInfo }),
      ...(canMultiple && { canMultiple, selectIds: paramValue }),
      completeHanlder: (picked: PickedRow[]) =>
        onChosen({
          value: joined(picked.map(({ title }) => title)),
          paramValue: picked.length > 1 ? joined(picked.map(idOf)) : ((picked[0] && idOf(picked[0])) ?? ''),
        }),
    });

const sidOf = ({ originData }: PickedRow) => originData?.sid;

const colorsOrSizes =
  (editType: 0 | 1): Picker =>
  ({ paramValue }, open, onChosen) =>
    open('ColorSizeEdit', {
      editType,
      ids: paramValue,
      callback: (picked) =>
        onChosen({
          value: joined(picked.map(({ name }) => name)),
          paramValue: joined(picked.map(({ sid }) => sid)),
        }),
    });

const chosenCodes = ({ value, paramValue }: FilterRow): PickedCode[] => {
  const codes = String(paramValue ?? '').split(',');
  return value ? value.split(',').map((name, index) => ({ value: name, code: Number(codes[index]) })) : [];
};

const choiceOfCodes = (picked: readonly PickedCode[]): Choice => ({
  value: joined(picked.map(({ value }) => value)),
  paramValue: joined(picked.map(({ code }) => code)),
});

const PICKERS: Record<SearchPushType, Picker> = {
  [SearchPushType.SearchPushTypeShop]: entities('ShopSelect'),
  [SearchPushType.SearchPushTypeStaff]: entities('StaffSelect'),
  [SearchPushType.SearchPushTypeProvider]: entities('ProviderSelect'),
  [SearchPushType.SearchPushTypeCustomer]: entities('CustomerSelect'),
  [SearchPushType.SearchPushTypeBrand]: entities('BrandSelect', sidOf),
  [SearchPushType.SearchPushTypeCustCate]: entities('CustomerCateSelect', sidOf),
  [SearchPushType.SearchPushTypeColor]: colorsOrSizes(0),
  [SearchPushType.SearchPushTypeSize]: colorsOrSizes(1),
  [SearchPushType.SearchPushTypeMats]: (_row, open, onChosen) =>
    open('SelectMats', {
      mode: 'singleChoose',
      onChoose: ([style]) => style && onChosen({ value: style.name, paramValue: style.id }),
    }),
  [SearchPushType.SearchPushTypeCategory]: (row, open, onChosen) =>
    open('CategoryMultiCheck', {
      selectedItems: chosenCodes(row),
      callback: ({ selectedItems }) => onChosen(choiceOfCodes(selectedItems)),
    }),
  [SearchPushType.SearchPushTypeDepartment]: (row, open, onChosen) =>
    open('DepartmentMultiCheck', {
      selectedItems: chosenCodes(row),
      callback: (picked) => onChosen(choiceOfCodes(picked)),
    }),
};

/** Opens a search row's picker page. Rows without a standard picker are handled by their screen. */
export function openFilterPicker(
  row: FilterRow,
  navigation: Pick<Navigation, 'navigate'>,
  onChosen: (choice: Choice) => void,
): void {
  if (row.searchPushType) PICKERS[row.searchPushType](row, navigation.navigate, onChosen);
}
