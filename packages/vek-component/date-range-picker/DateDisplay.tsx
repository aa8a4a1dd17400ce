import { PeriodChip, type PeriodChipProps } from '../date/PeriodChip';
import { getTimeRangeItem } from './timeRange';

export interface DateDisplayProps extends PeriodChipProps {
  /** Shows a custom period as its dates. */
  showDetail?: boolean;
  /** Replaces the period's name. */
  label?: string;
}

/** Shows the period of a report or list. A press opens the picker. */
export function DateDisplay({ showDetail, label, ...props }: DateDisplayProps) {
  const { pickerPrecision } = props;
  return (
    <PeriodChip
      {...props}
      labelOf={({ start, end }) =>
        label ?? getTimeRangeItem(start, end, { showDetail, pickerPrecision }).label
      }
    />
  );
}
