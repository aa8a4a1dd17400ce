import dayjs from 'dayjs';
import { timeBefore } from './SampleTrade';

const at = (time: string) => dayjs(`2026-05-20 ${time}`);

test.each(['00:01', '07:10', '09:15', '16:00'])(
  'at %s, the sample bills of today were written in their order, and before now',
  (time) => {
    const now = at(time);
    const written = ['08:30', '10:00', '13:27', '21:00'].map((hour) => timeBefore(now, at(hour)).valueOf());
    expect(written).toEqual(written.toSorted((a, b) => a - b));
    expect(written[0]).toBeGreaterThanOrEqual(now.startOf('day').valueOf());
    expect(written.at(-1)).toBeLessThanOrEqual(now.valueOf());
  },
);

test('the times of earlier days, and those of a whole day, stay', () => {
  const yesterday = dayjs('2026-05-19 19:00');
  expect(timeBefore(at('09:00'), yesterday)).toBe(yesterday);
  expect(timeBefore(at('20:30'), at('13:27')).format('HH:mm')).toBe('13:27');
});
