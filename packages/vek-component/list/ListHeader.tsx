import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { DateDisplay } from '../date/DateDisplay';
import { type PillTab, Tabs } from '../tabs/Tabs';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import { SearchInput } from './SearchInput';
import { SortBar } from './SortBar';
import type { SortItem } from './sortItems';

type DateProps = ComponentProps<typeof DateDisplay>;

interface ListHeaderProps<Tab> {
  tabs?: readonly Tab[];
  onTabChanged?(index: number, tab: Tab): void;
  placeholder?: string;
  value?: string;
  onChangeText?(text: string): void;
  date: DateProps['date'];
  /** The range that the date picker resets to. */
  defaultDate?: DateProps['resetDate'];
  onChangeDate: DateProps['onConfirm'];
  sortBarItems: readonly SortItem[];
  onSortBarClick(item: SortItem): void;
  rightFilterVisible?: boolean;
  onRightFilterClick?(): void;
}

/** A list's tabs, search field, date range and sort bar. */
export function ListHeader<Tab extends PillTab>({ tabs = [], ...props }: ListHeaderProps<Tab>) {
  const styles = useKitStyles(getStyles);
  return (
    <View style={styles.header}>
      {tabs.length > 0 && <Tabs data={tabs} style={styles.tabs} onItemClick={props.onTabChanged} />}
      <View style={styles.row}>
        <SearchInput
          placeholder={props.placeholder}
          value={props.value}
          style={styles.search}
          onChange={props.onChangeText}
        />
        <DateDisplay
          date={props.date}
          resetDate={props.defaultDate}
          textStyle={styles.date}
          triggerStyle={styles.trigger}
          onConfirm={props.onChangeDate}
        />
      </View>
      <SortBar
        items={props.sortBarItems}
        rightFilterVisible={props.rightFilterVisible}
        onItemClick={props.onSortBarClick}
        onRightFilterClick={props.onRightFilterClick}
      />
    </View>
  );
}

const getStyles = ({ colors, space }: KitTheme) =>
  StyleSheet.create({
    header: { backgroundColor: colors.primaryBackgroundColor },
    tabs: { marginBottom: 2 },
    row: { flexDirection: 'row', alignItems: 'center', paddingLeft: space.hSpacingSm },
    search: { flex: 1 },
    trigger: { alignSelf: 'center' },
    date: { color: colors.secondaryInfoColor },
  });
