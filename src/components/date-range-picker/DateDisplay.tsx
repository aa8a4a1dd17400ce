import { PeriodChip, type PeriodChipProps } from '@client/vek-component/date/PeriodChip';
import { getTimeRangeItem } from './timeRange';

export interface DateDisplayProps extends PeriodChipProps {
  /** Writes a custom period as its dates. */
  showDetail?: boolean;
}

/** The period of a report or list, which a press changes. */
export function DateDisplay({ showDetail, ...props }: DateDisplayProps) {
  const { pickerPrecision } = props;
  return (
    <PeriodChip
      {...props}
      labelOf={({ start, end }) => getTimeRangeItem(start, end, { showDetail, pickerPrecision }).label}
    />
  );
}
