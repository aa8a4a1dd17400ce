/*
 * Shows the bar above the sales by date, where the user picks days, months or years and a period.
 * It keeps no state of its own: it reads the form store, writes each choice back to it and then
 * reloads the list. As an observer it renders again when the store values it has read change.
 */
import { useLocalStore } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { useTranslation } from '@client/base/i18n/localization';
import { DateGroup } from '@client/contract/saleSums';
import { DateDisplay } from '@client/vek-component/date-range-picker/DateDisplay';
import { EText } from '@client/vek-component/text/EText';
import dayjs from 'dayjs';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SaleAnalysisFormStore } from './SaleAnalysisFormStore';
import { SortItemOptions } from './SaleAnalysisParams';

/**
 * The order here is the order of the buttons. The second entry is the text key of the title.
 */
const GROUPS = [
  [DateGroup.day, 'byDay'],
  [DateGroup.month, 'byMonth'],
  [DateGroup.year, 'byYear'],
] as const;

/** Chooses between days, months and years, and the period, for the sales by date. */
export const DateGroupBar = observer(function DateGroupBar() {
  // The store comes from the surrounding page, so the bar and the list work on the same period.
  const store = useLocalStore<SaleAnalysisFormStore>();
  const load = useListLoad(store);
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // This return has to stay below the hooks, since React needs the same hooks to be called on each
  // render. In the other tab modes the bar takes up no space.
  if (store.tabMode !== SortItemOptions.byDate) return null;

  const { dateGroupType, pickerPrecision, startDate, endDate } = store;
  const today = dayjs();
  // Limits apply only to picking days: on 15 March the choice runs from 15 January to 15 March.
  // For months and years bounds is false, and spreading false adds no props, so the picker gets no
  // limits.
  const bounds = pickerPrecision === 'day' && {
    minDate: today.subtract(2, 'month').toDate(),
    maxDate: today.toDate(),
  };
  return (
    <View style={styles.bar}>
      {GROUPS.map(([group, title]) => (
        <Pressable
          key={group}
          role="radio"
          aria-checked={group === dateGroupType}
          hitSlop={4}
          style={[styles.group, group === dateGroupType && styles.chosen]}
          onPress={() => {
            // The store is changed before loading, so that the request is made with the new
            // grouping.
            store.setDateGroupType(group);
            void load(true);
          }}
        >
          <EText style={[styles.text, group === dateGroupType && styles.chosenText]}>{t(title)}</EText>
        </Pressable>
      ))}
      <View style={styles.period}>
        <DateDisplay
          showDetail
          {...bounds}
          pickerPrecision={pickerPrecision}
          date={{ start: startDate, end: endDate }}
          onConfirm={({ start, end }) => {
            // The picker hands over dates, which are turned into strings for the store. As above,
            // the reload follows the change.
            store.setDate(dateUtil.stringFromDate(start), dateUtil.stringFromDate(end));
            void load(true);
          }}
        />
      </View>
    </View>
  );
});

/**
 * A function of the theme, so that useStyles can supply the current colours and sizes.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    bar: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 6,
      backgroundColor: colors.primaryBackgroundColor,
    },
    group: {
      minHeight: 36,
      paddingHorizontal: 12,
      justifyContent: 'center',
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    chosen: { backgroundColor: colors.primaryThemeColor },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    chosenText: { fontWeight: '700', color: colors.primaryBackgroundColor },
    period: { marginLeft: 'auto' },
  });
