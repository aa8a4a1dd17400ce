import { ServerBillType } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import { PartnerKind } from '@client/contract/values';
import type { PostedLine } from '../../book/Book';
import { bookOf } from '../../book/bookOf';
import type { AccountSet } from '../../core/AccountSet';
import { filterRows } from '../../core/sums';
import { partners } from '../../seed/partners';

export interface LineFilter {
  dwid: Id | undefined;
  /** Default: purchase bills for a provider, sales bills for anyone else. */
  type?: ServerBillType;
  styleid?: Id;
  shopid?: Id;
  /** A bill that is left out. */
  pk?: Id;
}

const textOf = (id: Id | undefined) => String(id ?? '');

/** A partner's lines on valid bills, the oldest first. Without `dwid`, those of all partners. */
export function partnerLines(set: AccountSet, { dwid, type, styleid, shopid, pk }: LineFilter): PostedLine[] {
  const isProvider = set.table(partners).find(textOf(dwid))?.dwxzcode === PartnerKind.provider;
  return filterRows(bookOf(set).lines(), {
    type: type ?? (isProvider ? ServerBillType.purchase : ServerBillType.sale),
    partnerId: textOf(dwid),
    styleId: textOf(styleid),
    shopId: textOf(shopid),
  })
    .filter(({ billId }) => billId !== textOf(pk))
    .sort((a, b) => a.time.localeCompare(b.time));
}

export const isTaken = (line: PostedLine) => Number(line.num) > 0;
