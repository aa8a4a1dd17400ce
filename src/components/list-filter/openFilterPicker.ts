import type { PageNavigation } from '@/components/split-view/listSplit';
import { type FilterRow, type FilterValue, SearchPushType } from './filterRow';

type Choice = Pick<FilterRow, 'value' | 'paramValue'>;

interface PickedEntity {
  id?: string | number;
  title?: string;
  originData?: { sid?: string | number };
}

interface PickedCode {
  value: string;
  code: string | number;
}

interface Picker {
  route: string;
  params(row: FilterRow, onChosen: (choice: Choice) => void): object;
}

const joined = (texts: readonly unknown[]) => texts.map((text) => text ?? '').join(',');

/** A page that hands back a list of picked records. */
const entities = (
  route: string,
  idOf: (entity: PickedEntity) => FilterValue | undefined = ({ id }) => id,
): Picker => ({
  route,
  params: ({ canMultiple, paramValue, extInfo }, onChosen) => ({
    ...(extInfo && { options: extInfo }),
    ...(canMultiple && { canMultiple, selectIds: paramValue }),
    completeHanlder: (picked: PickedEntity[]) =>
      onChosen({
        value: joined(picked.map(({ title }) => title)),
        paramValue: picked.length > 1 ? joined(picked.map(idOf)) : ((picked[0] && idOf(picked[0])) ?? ''),
      }),
  }),
});

const sidOf = ({ originData }: PickedEntity) => originData?.sid;

const colorsOrSizes = (editType: 0 | 1): Picker => ({
  route: 'ColorSizeEdit',
  params: ({ paramValue }, onChosen) => ({
    editType,
    ids: paramValue,
    callback: (picked: { sid: string; name: string }[]) =>
      onChosen({
        value: joined(picked.map(({ name }) => name)),
        paramValue: joined(picked.map(({ sid }) => sid)),
      }),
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
  [SearchPushType.SearchPushTypeMats]: {
    route: 'SelectMats',
    params: (_row, onChosen) => ({
      mode: 'singleChoose',
      onChoose: ({ id, name }: { id: string; name: string }) => onChosen({ value: name, paramValue: id }),
    }),
  },
  [SearchPushType.SearchPushTypeCategory]: {
    route: 'CategoryMultiCheck',
    params: (row, onChosen) => ({
      selectedItems: chosenCodes(row),
      callback: ({ selectedItems }: { selectedItems: PickedCode[] }) =>
        onChosen(choiceOfCodes(selectedItems)),
    }),
  },
  [SearchPushType.SearchPushTypeDepartment]: {
    route: 'DepartmentMultiCheck',
    params: (row, onChosen) => ({
      selectedItems: chosenCodes(row),
      callback: (picked: PickedCode[]) => onChosen(choiceOfCodes(picked)),
    }),
  },
};

/** Opens the page that a search row's value is chosen on. Rows without such a page belong to their own screen. */
export function openFilterPicker(
  row: FilterRow,
  navigation: PageNavigation,
  onChosen: (choice: Choice) => void,
): void {
  if (!row.searchPushType) return;
  const { route, params } = PICKERS[row.searchPushType];
  navigation.navigate(route, params(row, onChosen));
}
