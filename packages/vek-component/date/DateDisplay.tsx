import { PeriodChip, type PeriodChipProps } from './PeriodChip';
import { getTimeRangeItem } from './timeRange';

interface DateDisplayProps extends PeriodChipProps {
  /** Shows the two dates instead of the range's name. */
  showDetail?: boolean;
}

/** Shows a date range. A press opens the picker below it. */
export function DateDisplay({ showDetail, ...props }: DateDisplayProps) {
  return (
    <PeriodChip
      {...props}
      showAll={props.showAll ?? props.resetDate?.start === null}
      labelOf={({ start, end }) => getTimeRangeItem(start, end, { showDetail }).label}
    />
  );
}
