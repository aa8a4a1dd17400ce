import { type Backlog, BacklogMark, type Birthday, taskOps } from '@client/contract/tasks';
import { PartnerKind } from '@client/contract/values';
import dayjs from 'dayjs';
import type { AccountSet } from '../core/AccountSet';
import { answer } from '../core/answer';
import { partners } from '../seed/partners';

const DAYS_AHEAD = 7;

function birthdays(set: AccountSet): Birthday[] {
  const customers = set
    .table(partners)
    .all()
    .filter(
      ({ dwxzcode, delflag, birthday }) => birthday && dwxzcode === PartnerKind.customer && delflag === '0',
    );
  return Array.from({ length: DAYS_AHEAD }, (_, ahead) =>
    dayjs().add(ahead, 'day').format('YYYY-MM-DD'),
  ).flatMap((date) =>
    customers
      .filter(({ birthday }) => birthday.endsWith(date.slice(5)))
      .map(({ id, name }) => ({ id, name, date })),
  );
}

export const taskAnswers = [
  answer(taskOps.backlog, ({ needsMark }, { set }) => {
    const wants = (mark: number) => (Number(needsMark) & mark) !== 0;
    const data: Backlog = {};
    if (wants(BacklogMark.birthday)) data.birthday = birthdays(set);
    return { data };
  }),
];
