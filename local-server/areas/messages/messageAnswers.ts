/*
 * Lists and likes the messages of the stored table. The list drops what the user may not see,
 * takes one page of the rest, groups that page by day and masks amounts for users without the
 * sales amount right. A like changes the stored row, and both answers describe likes through the
 * same helper, so they agree on the flag and the names.
 */
import { type MessageBody, type MessageLike, MessageTag, messageOps } from '@client/contract/messages';
import { isReportedFor, shopFilter } from '../../book/shopFilter';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { requireRight, seesAmounts } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { staff } from '../../seed/organisation';
import { messages, type StoredMessage } from './sampleMessages';

/**
 * A message without a list of likers gets neither field. An empty list still gives the flag '0'
 * and an empty string of names.
 */
function likeOf({ set, session }: Call, { likers }: StoredMessage): MessageLike {
  if (!likers) return {};
  return {
    likeFlag: likers.includes(session.login.staffId) ? '1' : '0',
    likerStr: likers.map((id) => nameOf(set, staff, id)).join(set.say(['、', ', '])),
  };
}

/** The client shows these texts as they are, so they are masked here. */
const maskAmounts = (body: MessageBody): MessageBody => ({
  ...body,
  ...(body.totalSum && { totalSum: '***' }),
  ...(body.totalMoney && { totalMoney: '***' }),
  ...(body.totalSumRatio && { totalSumRatio: '***' }),
});

export const messageAnswers = [
  answer(messageOps.list, (params, call) => {
    const seesSales = seesAmounts(call, 'salesshowmoney');
    const own = call.set
      .table(messages)
      .all()
      .filter(isReportedFor(call))
      // The text of a big order is about its amount.
      .filter(({ tagOne }) => seesSales || tagOne !== MessageTag.bigOrder);
    // Paging comes before grouping, so the page size counts messages, not days, and one day may be
    // spread over two pages.
    const days = sumGroups(pageOf(own, params).data.rows, {
      by: ({ createdDate }) => createdDate.slice(0, 10),
      sum: [],
    });
    const rows = [...days].map(([day, group]) => ({
      createdDate: day,
      messageList: group.rows.map((message) => {
        const { id, tagOne, createdDate } = message;
        const body = seesSales ? message.body : maskAmounts(message.body);
        return { id, tagOne, createdDate, body: { ...body, ...likeOf(call, message) } };
      }),
    }));
    return { data: { rows } };
  }),

  answer(messageOps.like, ({ id }, call) => {
    requireRight(call);
    const table = call.set.table(messages);
    const { likers, shopId } = table.get(id);
    if (!likers || !shopFilter(call)(shopId))
      throw new Refusal(['该消息不能点赞', 'This message cannot be liked.']);
    // The set keeps a second like by the same user from adding the id again.
    const liked = table.change(id, { likers: [...new Set([...likers, call.session.login.staffId])] });
    return { data: likeOf(call, liked) };
  }),
];
