import { observer } from 'mobx-react-lite';
import { CalendarViewV2 } from '@/components/calendar/CalendarViewV2';
import type { FigureStore } from './FigureStore';
import { ShopChip } from './ShopChip';

/** Steps through the periods of a section's figures, and changes their shop. */
export const ShopPeriodCalendar = observer(function ShopPeriodCalendar({ store }: { store: FigureStore }) {
  return (
    <CalendarViewV2
      key={store.firstDay}
      insertDateDisplay={<ShopChip scope={store} onChange={store.refresh} />}
      onDateSelected={store.onDateSelected}
    />
  );
});
