/*
 * Draws the control area of the filter panel: the filter boxes, the market date presets with a
 * free period beside them, and a bar with the sort choices, clear and confirm. It keeps no state
 * of its own; marks and values are read from the store, and the observer wrapper redraws them when
 * they change. Final choices pass through one helper that first changes the store and then loads.
 * Text being typed skips that helper, so it lies in the store until the next load, whichever
 * control starts it.
 */
import { type Period, TimeRangeValue, valueOfPeriod } from '@client/base/date/periods';
import { useTranslation } from '@client/base/i18n/localization';
import { DateDisplay } from '@client/vek-component/date-range-picker/DateDisplay';
import { ChoiceText } from '@client/vek-component/text/ChoiceText';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { FilterItem, FilterSelectStore } from './FilterSelectStore';
import { PopoverItem } from './PopoverItem';

interface FilterSelectControlsProps {
  store: FilterSelectStore;
  /**
   * Called for a filter whose value is picked on another page. Nothing is stored or loaded here,
   * so the handler has to write the result to the store and reload.
   */
  onOpenPage(item: FilterItem): void;
}

/** The filters, the launch date and the order. A choice reloads the list at once, typed text on confirm. */
export const FilterSelectControls = observer(function FilterSelectControls({
  store,
  onOpenPage,
}: FilterSelectControlsProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);

  // The change must come before the load, because the store builds its query from its current
  // fields. The other way round, the request would carry the previous choice.
  function apply(change: () => void) {
    change();
    store.loadFirstPage();
  }

  // The store sets both dates itself when a date item is chosen, so the exact bounds of the
  // confirmed period are written after that call; written earlier, they would be overwritten.
  function setPeriod(period: Period) {
    store.chooseDateItem({ value: valueOfPeriod(period) });
    store.updateStartDate(period.start);
    // Without a start the end is dropped too. After a reset the picker holds a null start and
    // today as the end; both bounds then become null, and the query sends no market date instead
    // of "up to today".
    store.updateEndDate(period.start && period.end);
  }

  // Shared by the date presets and the sort items, hence the parameter type with just the two
  // fields both have. `checked` may be undefined, which counts as not chosen.
  const label = ({ title, checked }: Pick<FilterSelectStore['sortItems'][number], 'title' | 'checked'>) => (
    <ChoiceText isChosen={Boolean(checked)} style={styles.text} chosenStyle={styles.checkedText}>
      {title}
    </ChoiceText>
  );

  // Pressing a preset that is already checked passes `TimeRangeValue.ALL`, a value none of the
  // four presets has, so no preset stays marked. In `onItemSelect` the option's name becomes the
  // shown value and its id the one that is sent. The period box shows today when the store has no
  // end date, though no end is sent then.
  return (
    <>
      <View style={styles.filters}>
        <View style={styles.items}>
          {store.filterItemsWithList.map((item) => (
            <PopoverItem
              key={item.key}
              item={item}
              onInput={(text) => store.updateParamValueWithKey(text, '', item.key)}
              onItemSelect={({ id, name }) => apply(() => store.updateParamValueWithKey(name, id, item.key))}
              onOpenPage={() => onOpenPage(item)}
            />
          ))}
        </View>
        <View style={styles.dates}>
          <EText style={styles.label}>{t('_filter.marketDate')}</EText>
          {store.dateItems.map((item) => (
            <Pressable
              key={item.value}
              role="button"
              aria-pressed={Boolean(item.checked)}
              hitSlop={{ top: 8, bottom: 8 }}
              style={[styles.preset, item.checked && styles.checkedPreset]}
              onPress={() =>
                apply(() => store.chooseDateItem(item.checked ? { value: TimeRangeValue.ALL } : item))
              }
            >
              {label(item)}
            </Pressable>
          ))}
          <DateDisplay
            showAll
            showDetail
            date={{ start: store.startDate || null, end: store.endDate || new Date() }}
            resetDate={{ start: null, end: new Date() }}
            triggerStyle={styles.period}
            textStyle={styles.text}
            onConfirm={(period) => apply(() => setPeriod(period))}
          />
        </View>
      </View>
      <View style={styles.bar}>
        <View style={styles.sorts}>
          {store.sortItems.map((item) => (
            <Pressable
              key={item.value}
              role="button"
              aria-pressed={Boolean(item.checked)}
              style={styles.sort}
              onPress={() => apply(() => store.chooseSortItem(item))}
            >
              {label(item)}
            </Pressable>
          ))}
        </View>
        <Button
          text={t('clear')}
          textSize={15}
          style={styles.button}
          onPress={() => apply(() => store.resetFilters())}
        />
        <Button
          kind="main"
          text={t('confirm').trim()}
          textSize={15}
          style={styles.button}
          onPress={() => store.loadFirstPage()}
        />
      </View>
    </>
  );
});

/**
 * A date preset is at least 28 high and its press area reaches 8 further above and below, so it
 * can be hit over 28 + 8 + 8 = 44. Keep the `hitSlop` in step when this height changes.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    filters: { padding: space.hSpacingSm, gap: 10, backgroundColor: colors.primaryGroupBackgroundColor },
    items: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, rowGap: 10 },
    dates: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
    label: { fontSize: fonts.sizeIcontext, fontWeight: '500', color: colors.secondaryInfoColor },
    preset: {
      minWidth: 54,
      minHeight: 28,
      paddingHorizontal: 6,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryBackgroundColor,
    },
    checkedPreset: { borderColor: colors.primaryThemeColor, backgroundColor: colors.lightOrangeBackgColor },
    period: { minHeight: 28, backgroundColor: colors.primaryBackgroundColor },
    text: { fontSize: fonts.sizeIcontext, color: colors.primaryInfoColor },
    checkedText: { fontWeight: '600', color: colors.navKeyInfoColor },
    bar: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 4,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    sorts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 24 },
    sort: { minHeight: 36, justifyContent: 'center' },
    button: { minHeight: 36 },
  });
