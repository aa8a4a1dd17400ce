import { DateDisplay } from '@client/vek-component/date/DateDisplay';
import { rangeOf, type TimeRange, TimeRangeValue } from '@client/vek-component/date/timeRange';
import { useState } from 'react';
import { DemoPage } from './DemoPage';

export function DatesDemo() {
  const [date, setDate] = useState<TimeRange>();
  return (
    <DemoPage title="DateDisplay">
      <DateDisplay date={date} onConfirm={setDate} />
      <DateDisplay date={date} onConfirm={setDate} showDetail resetDate={rangeOf(TimeRangeValue.ALL)} />
    </DemoPage>
  );
}
