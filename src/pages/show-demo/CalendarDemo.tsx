/*
 * Opens the calendar through its ref and prints the dates it reports.
 */
import { EText } from '@client/vek-component/text/EText';
import { useRef, useState } from 'react';
import { Button } from '@/components/button/Button';
import { type CalendarHandle, CalendarViewV2 } from '@/components/calendar/CalendarViewV2';
import { DemoPage } from './DemoPage';

export function CalendarDemo() {
  // Null until the calendar is mounted, hence the optional call in the button. Visibility is the
  // calendar's own affair, so the page keeps no flag for it.
  const calendar = useRef<CalendarHandle>(null);
  const [told, setTold] = useState('');
  return (
    <DemoPage title="CalendarViewV2">
      <CalendarViewV2 ref={calendar} onDateSelected={(start, end) => setTold(`${start} ${end}`)} />
      <EText>{told}</EText>
      <Button text="show" onPress={() => calendar.current?.show()} />
    </DemoPage>
  );
}
