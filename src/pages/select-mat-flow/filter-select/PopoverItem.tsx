/*
 * Draws one filter as a label and a value box, and picks the editor from the filter's search type:
 * a page, a popover of options, a number keypad or a plain text field. It keeps no value itself;
 * what is shown comes from the item, and edits go out through the callbacks. Popover, keypad and
 * text field report final values in the same id and name form, so the owner can handle them alike.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { PopoverKeyboardInputItem } from '@client/vek-component/number-keys/PopoverKeyboardInputItem';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { Pressable, StyleSheet, View } from 'react-native';
import { SearchType } from '@/components/list-filter/filterRow';
import { searchTypeValue } from '@/components/list-filter/searchTypeValue';
import { PopoverCard, type PopoverOption } from '@/components/popover-card/PopoverCard';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { FilterItem } from './FilterSelectStore';

interface PopoverItemProps {
  item: FilterItem;
  /** A key was typed into a text field. */
  onInput(text: string): void;
  /** The value is final. An empty `id` clears the filter. */
  onItemSelect(option: PopoverOption): void;
  /** The value is chosen on a page. */
  onOpenPage(): void;
}

/**
 * Sent by the popover's clear action. With both fields empty, the shown text and the id are wiped
 * together.
 */
const NO_OPTION = { id: '', name: '' };

/**
 * Options loaded by the store come first; the row's own `data` is used when there are none. Data
 * rows without a `paramValue` are left out: of the values '' and '7' just '7' becomes an option,
 * and the clear action stands in for the empty one.
 */
const optionsOf = ({ list = [], data = [] }: FilterItem): readonly PopoverOption[] =>
  list.length ? list : data.flatMap((row) => (row.paramValue ? { id: row.paramValue, name: row.title } : []));

/** One filter of the pad's panel: its label and a small value box that opens the editor of its kind. */
export function PopoverItem({ item, onInput, onItemSelect, onOpenPage }: PopoverItemProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { key, title, value = '' } = item;
  const testID = `filter_${key}`;
  // Shared by the page button and the popover. An empty value shows the word for "all" in the hint
  // colour, as an unset filter does not narrow the list.
  const shown = (
    <EText numberOfLines={1} style={[styles.value, !value && styles.hint]}>
      {value || t('all')}
    </EText>
  );

  function renderEditor() {
    // Handled before the switch, because the value comes from another page and there is no editor
    // to open here.
    if (item.type === SearchType.SearchTypeSearch) {
      return (
        <Pressable
          role="button"
          aria-label={title}
          testID={testID}
          hitSlop={8}
          style={styles.box}
          onPress={onOpenPage}
        >
          {shown}
        </Pressable>
      );
    }
    switch (searchTypeValue(item.type)) {
      case 'choose':
      case 'inputChoose':
        // Both kinds of chooser use the same card. The store's option lists come as
        // `SearchTypeInputChoose` and get the wider box.
        return (
          <PopoverCard
            title={title}
            testID={testID}
            style={[styles.box, item.type === SearchType.SearchTypeInputChoose && styles.wide]}
            list={optionsOf(item)}
            selectedId={String(item.paramValue)}
            action={{ text: t('clear'), onPress: () => onItemSelect(NO_OPTION) }}
            onItemSelect={onItemSelect}
          >
            {shown}
          </PopoverCard>
        );
      case 'inputPrice':
        // A price has no id apart from its text, so the confirmed number is passed as both.
        return (
          <PopoverKeyboardInputItem
            value={value}
            hint={t('all')}
            isNegative={false}
            accessibilityLabel={title}
            testID={testID}
            fromViewStyle={styles.box}
            valueStyle={styles.value}
            confirmHandlerOk={(price) => onItemSelect({ id: price, name: price })}
          />
        );
      default:
        // Each change reports the raw text, which keeps the field in step with the store.
        // Submitting sends the trimmed text as the id and the untrimmed one as the name: ' ab '
        // gives the id 'ab' while the field still shows ' ab '.
        return (
          <ETextInput
            value={value}
            aria-label={title}
            placeholder={t('all')}
            keyboardType={item.keyboardType}
            returnKeyType="search"
            testID={testID}
            style={[styles.box, styles.value]}
            onChangeText={onInput}
            onSubmitEditing={() => onItemSelect({ id: value.trim(), name: value })}
          />
        );
    }
  }

  return (
    <View style={styles.item}>
      <EText style={styles.label}>{title}</EText>
      {renderEditor()}
    </View>
  );
}

/**
 * `wide` is listed after `box` where both apply, so its width of 100 replaces the 88; swapped, it
 * would have no effect.
 */
const getStyles = ({ colors, fonts, radius, fontFunScaling }: Theme) =>
  StyleSheet.create({
    item: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    label: { fontSize: fonts.sizeIcontext, fontWeight: '500', color: colors.secondaryInfoColor },
    box: {
      width: fontFunScaling(88),
      minHeight: 28,
      paddingVertical: 0,
      paddingHorizontal: 4,
      justifyContent: 'center',
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryBackgroundColor,
    },
    wide: { width: fontFunScaling(100) },
    value: { textAlign: 'center', fontSize: fonts.sizeIcontext, color: colors.primaryInfoColor },
    hint: { color: colors.placeholderColor },
  });
