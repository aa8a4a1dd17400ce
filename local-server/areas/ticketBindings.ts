import { customerOps, type TicketBindRecord } from '@client/contract/customers';
import { type AccountSet, defineTable } from '../core/AccountSet';
import { answer } from '../core/answer';
import { timeText } from '../core/times';
import { partners } from '../seed/partners';

const bindRecords = defineTable<TicketBindRecord & { dwid: string }>('ticketBindRecords', () => []);

/** Binds or unbinds a customer's chat account for electronic tickets, and records the change. */
export function setTicketBinding(set: AccountSet, dwid: string, isBound: boolean) {
  const { openid, name } = set.table(partners).get(dwid);
  if (Boolean(openid) === isBound) return;
  set.table(partners).change(dwid, { openid: isBound ? `chat-${dwid}` : '' });
  set.table(bindRecords).add({ dwid, nickName: name, flag: Number(isBound), optime: timeText(Date.now()) });
}

export const ticketBindingAnswers = [
  // A binding holds for all shops here.
  answer(customerOps.ticketBindRecords, ({ dwid }, { set }) => {
    const all = set.table(bindRecords).all();
    return { data: { rows: all.filter((record) => record.dwid === dwid).reverse() } };
  }),
];
