import type { DictionarySelectParams } from '@/components/entity-picker/PickerParams';
import { type FilterRow, SearchPushType } from '@/components/list-filter/filterRow';
import { openFilterPicker } from '@/components/list-filter/openFilterPicker';
import type { Navigation } from '@/core/navigation/Navigation';

export type FilterChoice = Pick<FilterRow, 'value' | 'paramValue'>;

/** Opens the page of a goods filter that has no standard picker. An empty choice is not reported. */
export function openGoodsFilterPicker(
  row: FilterRow,
  navigation: Pick<Navigation, 'navigate'>,
  onChosen: (choice: FilterChoice) => void,
): void {
  const openColorsOrSizes = (searchPushType: SearchPushType) =>
    openFilterPicker(
      { ...row, searchPushType },
      navigation,
      (choice) => choice.paramValue && onChosen(choice),
    );

  const selecting = (shown: 'name' | 'title'): DictionarySelectParams => ({
    mode: 'select',
    completeHanlder([picked]) {
      if (!picked) return;
      const { title, originData } = picked;
      onChosen({ value: shown === 'title' ? title : originData?.name, paramValue: originData?.sid ?? 0 });
    },
  });

  const openers: Partial<Record<string, () => void>> = {
    colorids: () => openColorsOrSizes(SearchPushType.SearchPushTypeColor),
    sizeid: () => openColorsOrSizes(SearchPushType.SearchPushTypeSize),
    designer: () => navigation.navigate('GoodsDesignerList', selecting('name')),
    locationid: () => navigation.navigate('ShippingSpaceList', selecting('name')),
    execstdid: () => navigation.navigate('GoodsExecStandardList', selecting('title')),
    classid: () =>
      navigation.navigate('ClassSelect', {
        completeHanlder: ([picked]) => picked && onChosen({ value: picked.title, paramValue: picked.id }),
      }),
  };
  openers[row.key]?.();
}
