import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { ReturnNoticeLine } from '@client/contract/returnNotices';
import { type BillLine, isPriceMissing } from '@/billing/lines/billLine';
import { withCodes } from '@/billing/lines/lineCodes';
import { fromPlainLine, plainIdsOf } from '@/billing/lines/plainLine';
import { type BodySource, billBody } from '@/billing/save/billBody';

/** A line of a loaded notice. */
export type NoticeLine = ReturnNoticeLine & BillLine;

export const noticeLine = (line: ReturnNoticeLine): NoticeLine => ({
  ...fromPlainLine(line, { code: line.styleCode, name: line.styleName }),
  rem: line.remark,
});

/** Without a price the form has calculated 0, which the service would credit. */
const withoutUnknownAmount = ({ total, ...line }: BillLine): BillLine =>
  isPriceMissing(line.realprice) && !numberOf(total) ? line : { ...line, total };

/** What a save sends. Throws a message for the user if a value is missing or a quantity is 0. */
export function noticeBody(form: BodySource, lines = form.skuDetails) {
  const empty = form.skuDetails.find(({ num }) => numberOf(num) === 0);
  if (empty) throw new Error(`(${empty.mat_propdres_style_name})${i18n.t('enterQuantityAboveZero')}`);
  const body = billBody(form, { requiredText: 'stockFieldEmptySuffix', totals: ['totalnum'], lines });
  return {
    ...body,
    details: body.details.map((line) => ({
      ...withCodes(withoutUnknownAmount(line)),
      ...plainIdsOf(line),
      remark: line.rem ?? '',
    })),
  };
}

/** What a stock-out sends. `lines` have the quantities that are returned. */
export function stockOutBody(form: BodySource, lines = form.skuDetails) {
  const { action: _action, hashkey: _hashkey, pk = '', ...body } = noticeBody(form, lines);
  return { ...body, id: pk, totalnum: decimalMath.plus(0, ...lines.map(({ num }) => num)) };
}
