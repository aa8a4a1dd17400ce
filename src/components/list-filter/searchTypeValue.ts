/*
 * Maps a row's search type to the pop-over field that represents it; both select types share one
 * field, and a type without a case of its own, such as a range, becomes a plain input.
 */
import { SearchType } from './filterRow';

/** The field that represents a filter row in a pop-over form. */
export type PopoverField = 'dateChoose' | 'choose' | 'inputPrice' | 'inputChoose' | 'input';

export function searchTypeValue(type: SearchType): PopoverField {
  switch (type) {
    case SearchType.SearchTypeDate:
      return 'dateChoose';
    case SearchType.SearchTypeSingleSelect:
    case SearchType.SearchTypeMutilSelect:
      return 'choose';
    case SearchType.SearchTypeInputPrice:
      return 'inputPrice';
    case SearchType.SearchTypeInputChoose:
      return 'inputChoose';
    default:
      return 'input';
  }
}
