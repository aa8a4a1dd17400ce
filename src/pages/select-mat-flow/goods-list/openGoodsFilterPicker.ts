/*
 * Maps a goods filter's key to the page where its value is picked and hands the choice back
 * through onChosen. Colours and sizes share the common filter picker, while categories have a page
 * of their own.
 */
import { type FilterRow, SearchPushType } from '@/components/list-filter/filterRow';
import { openFilterPicker } from '@/components/list-filter/openFilterPicker';
import type { Navigation } from '@/core/navigation/Navigation';

export type FilterChoice = Pick<FilterRow, 'value' | 'paramValue'>;

/** Opens the page of a goods filter that has no standard picker. An empty choice is not reported. */
export function openGoodsFilterPicker(
  row: Omit<FilterRow, 'list'>,
  navigation: Pick<Navigation, 'navigate'>,
  onChosen: (choice: FilterChoice) => void,
): void {
  const openColorsOrSizes = (searchPushType: SearchPushType) =>
    openFilterPicker(
      { ...row, searchPushType },
      navigation,
      (choice) => choice.paramValue && onChosen(choice),
    );

  const openers: Partial<Record<string, () => void>> = {
    colorids: () => openColorsOrSizes(SearchPushType.SearchPushTypeColor),
    sizeid: () => openColorsOrSizes(SearchPushType.SearchPushTypeSize),
    classid: () =>
      navigation.navigate('ClassSelect', {
        // Only the first picked category counts; an empty result leaves picked undefined and
        // reports nothing.
        completeHanlder: ([picked]) => picked && onChosen({ value: picked.title, paramValue: picked.id }),
      }),
  };
  // A key without an opener does nothing.
  openers[row.key]?.();
}
