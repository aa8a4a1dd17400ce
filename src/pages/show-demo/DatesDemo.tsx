/*
 * Shows the two date displays with day, month and year precision.
 */
import type { Period } from '@client/base/date/periods';
import { DateDisplay as KitDateDisplay } from '@client/vek-component/date/DateDisplay';
import { DateDisplay } from '@client/vek-component/date-range-picker/DateDisplay';
import dayjs from 'dayjs';
import { useState } from 'react';
import { DemoPage } from './DemoPage';

/**
 * A period with both ends blank, handed to the first display as the value to reset to.
 */
const ALL = { start: '', end: '' };

export function DatesDemo() {
  // Shared by three of the five displays, so a period confirmed in one appears in the others.
  // Month and year have their own state, which keeps periods of another precision out of these.
  // All start undefined, which shows the displays without a date.
  const [date, setDate] = useState<Period>();
  const [month, setMonth] = useState<Period>();
  const [year, setYear] = useState<Period>();
  return (
    <DemoPage title="DateDisplay">
      <DateDisplay date={date} showAll resetDate={ALL} onConfirm={setDate} />
      <DateDisplay
        date={date}
        showDetail
        minDate={dayjs().subtract(2, 'month').toDate()}
        maxDate={new Date()}
        onConfirm={setDate}
      />
      <DateDisplay date={month} showDetail pickerPrecision="month" onConfirm={setMonth} />
      <DateDisplay date={year} showDetail pickerPrecision="year" onConfirm={setYear} />
      <KitDateDisplay date={date} onConfirm={setDate} />
    </DemoPage>
  );
}
