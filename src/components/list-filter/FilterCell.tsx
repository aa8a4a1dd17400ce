import { EText } from '@client/vek-component/text/EText';
import { memo } from 'react';
import { Pressable } from 'react-native';
import { useStyles } from '@/theme/withPropsStyles';
import { chooseOne, chooseSome } from './chooseOption';
import { FilterDropDown } from './FilterDropDown';
import { FilterGoodsSearch } from './FilterGoodsSearch';
import { getFilterFieldStyles } from './filterFieldStyles';
import { type FilterRow, SearchType } from './filterRow';
import { SlideFilterDateItem } from './SlideFilterDateItem';
import { SlideFilterGridItem } from './SlideFilterGridItem';
import { SlideFilterInputItem } from './SlideFilterInputItem';
import { SlideFilterRangeItem } from './SlideFilterRangeItem';

interface FilterCellProps {
  row: FilterRow;
  onChange(changes: Partial<FilterRow>): void;
  /** The value is chosen on another page. */
  onPush(): void;
}

/** The field for a filter row's kind. */
export const FilterCell = memo(function FilterCell({ row, onChange, onPush }: FilterCellProps) {
  const fields = useStyles(getFilterFieldStyles);
  const { data = [] } = row;
  switch (row.type) {
    case SearchType.SearchTypeDate:
    case SearchType.SearchTypeDateNoQuickly:
      return (
        <SlideFilterDateItem
          dateStart={row.start}
          dateEnd={row.end}
          isShowQuickly={row.type === SearchType.SearchTypeDate}
          onDateSelectChanged={onChange}
        />
      );
    case SearchType.SearchTypeRange:
      return (
        <SlideFilterRangeItem
          start={row.start}
          end={row.end}
          onRangeStartChanged={(start) => onChange({ start })}
          onRangeEndChanged={(end) => onChange({ end })}
        />
      );
    case SearchType.SearchTypeSingleSelect:
      return (
        <SlideFilterGridItem
          datas={data}
          onSelectChanged={(option) => onChange({ data: chooseOne(data, data.indexOf(option)) })}
        />
      );
    case SearchType.SearchTypeMutilSelect:
      return (
        <SlideFilterGridItem
          datas={data}
          onSelectChanged={(option) => onChange({ data: chooseSome(data, data.indexOf(option)) })}
        />
      );
    case SearchType.SearchTypeDropDown:
      return <FilterDropDown row={row} onChange={onChange} />;
    case SearchType.SearchTypeSearchDropDown:
      return <FilterGoodsSearch row={row} onChange={onChange} />;
    case SearchType.SearchTypeSearch:
      return (
        <Pressable role="button" style={fields.field} onPress={onPush}>
          <EText numberOfLines={2} style={[fields.text, !row.value && fields.hint]}>
            {row.value || row.placeholder}
          </EText>
        </Pressable>
      );
    default:
      return (
        <SlideFilterInputItem
          value={row.value}
          placeholder={row.placeholder}
          keyboardType={row.keyboardType}
          onChangeText={(text) => onChange({ value: text, paramValue: text })}
        />
      );
  }
});
