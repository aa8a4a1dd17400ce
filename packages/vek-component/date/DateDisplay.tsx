import { PeriodChip, type PeriodChipProps } from './PeriodChip';
import { getTimeRangeItem } from './timeRange';

interface DateDisplayProps extends PeriodChipProps {
  /** Writes the two days in place of the range's name. */
  showDetail?: boolean;
}

/** Shows a range of days; a press opens the choice right below it. */
export function DateDisplay({ showDetail, ...props }: DateDisplayProps) {
  return (
    <PeriodChip
      {...props}
      showAll={props.showAll ?? props.resetDate?.start === null}
      labelOf={({ start, end }) => getTimeRangeItem(start, end, { showDetail }).label}
    />
  );
}
