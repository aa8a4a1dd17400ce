import { dateUtil } from '@client/base/date/dateUtil';
import type { DayRange } from '@client/base/date/periods';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { DatePicker } from '@client/vek-component/date/DatePicker';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { type Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { getFilterFieldStyles } from './filterFieldStyles';
import { daysOfChoice, type QuickDateChoice, quickDateChoices } from './quickDateChoices';
import { SlideFilterGridItem } from './SlideFilterGridItem';

interface SlideFilterDateItemProps {
  /** "YYYY-MM-DD"; an empty string leaves the range open. */
  dateStart?: string;
  dateEnd?: string;
  onDateSelectChanged(range: DayRange): void;
  datas?: readonly QuickDateChoice[];
  isShowQuickly?: boolean;
  precision?: 'day' | 'month';
}

const EARLIEST = '1999-02-01';

/** A date range, set by a quick choice or by its two dates. */
export function SlideFilterDateItem(props: SlideFilterDateItemProps) {
  const {
    dateStart = '',
    dateEnd = '',
    onDateSelectChanged,
    isShowQuickly = true,
    precision = 'day',
  } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const fields = useStyles(getFilterFieldStyles);

  function chooseStart(start: string) {
    if (dateEnd && dateUtil.comparerDate(start, dateEnd)) toast.show(t('startDateAfterEndDate'));
    else onDateSelectChanged({ start, end: dateEnd });
  }

  function chooseEnd(end: string) {
    if (dateStart && dateUtil.comparerDate(dateStart, end)) toast.show(t('endDateBeforeStartDate'));
    else onDateSelectChanged({ start: dateStart, end });
  }

  const button = (day: string, hint: string, choose: (day: string) => void) => (
    <DatePicker
      mode={precision === 'month' ? 'month' : 'date'}
      value={day}
      minDate={EARLIEST}
      title={hint}
      style={[fields.field, fields.half]}
      onChange={(date) => choose(dateUtil.stringFromDate(date))}
    >
      <EText numberOfLines={2} style={[fields.text, !day && fields.hint]}>
        {dateUtil.stringFromDate(day, precision === 'month' ? 'YY-MM' : 'YY-MM-DD') || hint}
      </EText>
    </DatePicker>
  );

  return (
    <View style={styles.item}>
      {isShowQuickly && (
        <SlideFilterGridItem
          datas={props.datas ?? quickDateChoices({ start: dateStart, end: dateEnd })}
          itemStyle={styles.quick}
          onSelectChanged={(choice) => onDateSelectChanged(daysOfChoice(choice))}
        />
      )}
      <View style={fields.pair}>
        {button(dateStart, t('_filter.date1'), chooseStart)}
        <View style={fields.connector} />
        {button(dateEnd, t('_filter.date2'), chooseEnd)}
      </View>
    </View>
  );
}

const getStyles = ({ fontFunScaling }: Theme) =>
  StyleSheet.create({ item: { gap: 8 }, quick: { minHeight: fontFunScaling(34) } });
