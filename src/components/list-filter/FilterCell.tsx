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
  onChange(key: string, changes: Partial<FilterRow>): void;
  /** Opens the row's picker page. */
  onPush(row: FilterRow): void;
}

/** The field for a filter row's type. Re-renders only when its row changes. */
export const FilterCell = memo(function FilterCell({ row, onChange, onPush }: FilterCellProps) {
  const fields = useStyles(getFilterFieldStyles);
  const { data = [] } = row;
  const change = (changes: Partial<FilterRow>) => onChange(row.key, changes);
  switch (row.type) {
    case SearchType.SearchTypeDate:
    case SearchType.SearchTypeDateNoQuickly:
      return (
        <SlideFilterDateItem
          dateStart={row.start}
          dateEnd={row.end}
          isShowQuickly={row.type === SearchType.SearchTypeDate}
          onDateSelectChanged={change}
        />
      );
    case SearchType.SearchTypeRange:
      return (
        <SlideFilterRangeItem
          start={row.start}
          end={row.end}
          onRangeStartChanged={(start) => change({ start })}
          onRangeEndChanged={(end) => change({ end })}
        />
      );
    case SearchType.SearchTypeSingleSelect:
      return (
        <SlideFilterGridItem
          datas={data}
          onSelectChanged={(option) => change({ data: chooseOne(data, data.indexOf(option)) })}
        />
      );
    case SearchType.SearchTypeMutilSelect:
      return (
        <SlideFilterGridItem
          datas={data}
          onSelectChanged={(option) => change({ data: chooseSome(data, data.indexOf(option)) })}
        />
      );
    case SearchType.SearchTypeDropDown:
      return <FilterDropDown row={row} onChange={change} />;
    case SearchType.SearchTypeSearchDropDown:
      return <FilterGoodsSearch row={row} onChange={change} />;
    case SearchType.SearchTypeSearch:
      return (
        <Pressable role="button" style={fields.field} onPress={() => onPush(row)}>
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
          onChangeText={(text) => change({ value: text, paramValue: text })}
        />
      );
  }
});
