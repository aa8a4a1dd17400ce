import { isText, recordOf, type Shape } from '@client/base/storage/shapes';
import type { Birthday } from '@client/contract/tasks';

const isFilled: Shape<string> = (value): value is string => isText(value) && value !== '';

const isBirthday = recordOf<Birthday>({ id: isFilled, name: isFilled, date: isFilled });

/** The birthdays of the backlog. What has another form than the client knows is left out. */
export const birthdaysOf = (birthday: unknown): Birthday[] =>
  Array.isArray(birthday) ? birthday.filter(isBirthday) : [];
