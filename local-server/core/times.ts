import dayjs from 'dayjs';

export const timeText = (time: number | Date) => dayjs(time).format('YYYY-MM-DD HH:mm:ss');
export const dayText = (time: number | Date) => dayjs(time).format('YYYY-MM-DD');

/** When the sample business opened: a little over a year before the service started. */
const opening = dayjs().startOf('day').subtract(400, 'day').add(10, 'hour');
export const openingTime = timeText(opening.toDate());
/** A time during the day that is `days` after the opening. */
export const timeAfterOpening = (days: number, minutes = 0) =>
  timeText(opening.add(days, 'day').add(minutes, 'minute').toDate());
export const thisYear = dayjs().year();
