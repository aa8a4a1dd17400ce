import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { codesLeaveField } from '@client/platform/handheld-scanner/codesLeaveField';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  type TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import type { PeriodChipHandle } from '../date/PeriodChip';
import { DateDisplay } from '../date-range-picker/DateDisplay';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import { FilterButton } from './FilterButton';
import { SearchInput } from './SearchInput';

export interface SearchBarHandle {
  /** Clears the field without calling any callback. */
  clearSearch(): void;
  clear(): void;
  focus(): void;
  /** Opens the sheet to choose a period. */
  openPeriod(): void;
}

export interface ListSearchBarProps {
  value?: string;
  placeholder?: string;
  /** Hides the text field, but not the other controls. */
  fieldHidden?: boolean;
  onChangeText?(text: string): void;
  /** The text is picked instead of typed: the field calls this when it would take the focus. */
  onPick?(): void;
  /** The field has taken the focus. */
  onFocus?(): void;
  /** The keyboard's search key was pressed. */
  onSubmit?(): void;
  /** Called when the field is cleared. By default the bar reports an empty text instead. */
  clearContent?(): void;
  /** The bar keeps its own text, which starts as `value`. */
  uncontrolled?: boolean;
  isInitShowKbd?: boolean;
  /** The page gets scanned codes instead of the field. */
  codesLeaveField?: boolean;
  keyboardType?: TextInputProps['keyboardType'];
  filterHidden?: boolean;
  /** How many filters are set. */
  filterCount?: number;
  onFilterClick?(): void;
  /** A selector for which field to search. */
  filterTypeProps?: { selectedIndex: number; options: readonly string[]; onSelect(index: number): void };
  /** Shows a date range beside the field. An open end is an empty string. */
  showDate?: boolean;
  showAllDate?: boolean;
  date?: { start?: DateValue; end?: DateValue };
  onDateChange?(range: { start: string; end: string }): void;
  dateTriggerStyle?: StyleProp<ViewStyle>;
  insertAfterDate?: ReactNode;
  contanierStyle?: StyleProp<ViewStyle>;
  testID?: string;
  ref?: Ref<SearchBarHandle>;
}

/** The search field of a list, with its other filter controls. */
export function ListSearchBar(props: ListSearchBarProps) {
  const { value = '', uncontrolled, onChangeText, clearContent, filterTypeProps, ref } = props;
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const [own, setOwn] = useState(value);
  const input = useRef<TextInput>(null);
  const period = useRef<PeriodChipHandle>(null);
  const text = uncontrolled ? own : value;

  useImperativeHandle(ref, () => ({
    clearSearch: () => setOwn(''),
    clear: () => setOwn(''),
    focus: () => input.current?.focus(),
    openPeriod: () => period.current?.open(),
  }));

  function type(next: string) {
    setOwn(next);
    onChangeText?.(next);
  }

  function pick() {
    input.current?.blur();
    props.onPick?.();
  }

  function clear() {
    setOwn('');
    if (clearContent) clearContent();
    else onChangeText?.('');
  }

  return (
    <View style={[styles.bar, props.contanierStyle]}>
      {props.fieldHidden ? (
        <View style={styles.field} />
      ) : (
        <SearchInput
          inputRef={input}
          value={text}
          placeholder={props.placeholder}
          style={styles.field}
          inputProps={{
            autoFocus: props.isInitShowKbd,
            keyboardType: props.keyboardType,
            returnKeyType: 'search',
            onSubmitEditing: () => props.onSubmit?.(),
            onFocus: props.onPick ? pick : props.onFocus,
            testID: props.testID ?? 'list-search',
            ...(props.codesLeaveField && codesLeaveField),
          }}
          headNode={
            filterTypeProps && filterTypeProps.options.length > 0 ? (
              <DropDownBase
                options={filterTypeProps.options}
                onSelect={filterTypeProps.onSelect}
                style={styles.kind}
              >
                <EText numberOfLines={1} style={styles.kindText}>
                  {filterTypeProps.options[filterTypeProps.selectedIndex]}
                </EText>
                <IconFont name="unfold" size={14} color={colors.secondaryInfoColor} />
              </DropDownBase>
            ) : undefined
          }
          onChange={type}
          onClear={clear}
        />
      )}
      {props.showDate && (
        <DateDisplay
          ref={period}
          showDetail
          date={{ start: props.date?.start || null, end: props.date?.end || new Date() }}
          showAll={props.showAllDate}
          resetDate={props.showAllDate ? { start: null, end: new Date() } : undefined}
          triggerStyle={[styles.date, props.dateTriggerStyle]}
          onConfirm={({ start, end }) =>
            props.onDateChange?.({
              start: dateUtil.stringFromDate(start),
              end: start ? dateUtil.stringFromDate(end) : '',
            })
          }
        />
      )}
      {props.insertAfterDate}
      {!props.filterHidden && <FilterButton count={props.filterCount} onPress={props.onFilterClick} />}
    </View>
  );
}

const getStyles = ({ colors, fonts, space, fontFunScaling }: Theme) =>
  StyleSheet.create({
    bar: {
      minHeight: fontFunScaling(48),
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    field: { flex: 1 },
    kind: { maxWidth: 110, flexDirection: 'row', alignItems: 'center', gap: 2 },
    kindText: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    date: { alignSelf: 'center', paddingHorizontal: 6 },
  });
