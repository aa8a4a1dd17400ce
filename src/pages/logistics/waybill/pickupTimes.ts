import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';

/** Without `start` and `end`, the parcel may be picked up at any time. */
export interface PickupTime {
  title: string;
  start?: string;
  end?: string;
}

const FIRST_HOUR = 9;
const LAST_HOUR = 21;

const hourText = (hour: number) => `${String(hour).padStart(2, '0')}:00`;

/** The hours of today, unless it is too late, and of tomorrow. */
export function pickupTimes(): PickupTime[] {
  const currentHour = new Date().getHours();
  const hours = Array.from({ length: LAST_HOUR - FIRST_HOUR + 1 }, (_, index) => FIRST_HOUR + index);
  const slot = (date: string, hour: number, title: string): PickupTime => ({
    title,
    start: `${date} ${hourText(hour)}:00`,
    end: `${date} ${hourText(hour + 1)}:00`,
  });
  const range = (hour: number) => `${hourText(hour)}-${hourText(hour + 1)}`;
  const today = hours
    .filter((hour) => hour >= currentHour)
    .map((hour) => {
      const title = hour === currentHour ? i18n.t('withinAnHour') : `${i18n.t('pickupToday')} ${range(hour)}`;
      return slot(dateUtil.currentDate(), hour, title);
    });
  const tomorrow = hours.map((hour) =>
    slot(dateUtil.tomorrowDate(), hour, `${i18n.t('pickupTomorrow')} ${range(hour)}`),
  );
  return [{ title: i18n.t('anyTime') }, ...today, ...tomorrow];
}
