import { dateUtil } from '@client/base/date/dateUtil';
import type { Period } from '@client/base/date/periods';
import { ManualDates, type PeriodEnd } from '@client/vek-component/date/ManualDates';
import { type OptionChip, OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { SheetButtons } from '@client/vek-component/drop-sheet/SheetButtons';
import { SheetPanel } from '@client/vek-component/drop-sheet/SheetPanel';
import { useState } from 'react';
import { CalendarMode } from './CalendarMode';
import { periodAround } from './calendarPeriod';

interface EDatePickerProps {
  date: Period;
  mode: CalendarMode;
  dateOptions: readonly OptionChip<CalendarMode>[];
  onConfirm(period: Period, mode: CalendarMode): void;
}

/** Picks the calendar's step unit or a custom period. */
export function EDatePicker({ date, mode, dateOptions, onConfirm }: EDatePickerProps) {
  const [chosen, setChosen] = useState({ mode, period: date });
  const [edited, setEdited] = useState<PeriodEnd>();
  const isCustom = chosen.mode === CalendarMode.custom;

  function choose(next: CalendarMode) {
    const isOwn = next === CalendarMode.custom;
    setChosen({ mode: next, period: isOwn ? chosen.period : periodAround(next) });
    setEdited(isOwn ? 'start' : undefined);
  }

  return (
    <SheetPanel
      footer={
        <SheetButtons
          onPress={() => choose(CalendarMode.day)}
          onConfirm={() => onConfirm(chosen.period, chosen.mode)}
        />
      }
    >
      <OptionChips
        options={dateOptions.map((option) => ({ ...option, checked: option.value === chosen.mode }))}
        onPress={choose}
      />
      {isCustom && (
        <ManualDates
          period={chosen.period}
          edited={edited}
          onEdit={setEdited}
          maxDate={dateUtil.currentDate()}
          onChange={(period) => setChosen({ ...chosen, period })}
        />
      )}
    </SheetPanel>
  );
}
