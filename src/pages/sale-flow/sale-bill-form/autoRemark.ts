interface ReturnSums {
  totalPositiveNum: number;
  totalNegativeNum: number;
  totalNegativeAmount: number;
}

const NUMBER = String.raw`-?\d+(?:\.\d+)?`;
/** Taken quantity, returned quantity and returned amount: "5;-2/-160.5". */
const SUMMARY = `${NUMBER};-\\d+(?:\\.\\d+)?/${NUMBER}`;
const IN_PARENTHESES = new RegExp(`\\(${SUMMARY}\\)`);
const ALONE = new RegExp(`^${SUMMARY}$`);

/** The remark is empty or holds a summary of returns. Anything else is the user's own text. */
export const isAutoRemark = (remark: string): boolean =>
  !remark || IN_PARENTHESES.test(remark) || ALONE.test(remark);

/** An automatic remark with the bill's current summary, or without one when the bill has no returns. */
export function withReturnSummary(remark: string, sums: ReturnSums): string {
  const { totalPositiveNum: taken, totalNegativeNum: returned, totalNegativeAmount: amount } = sums;
  const summary = returned < 0 ? `(${taken};${returned}/${amount})` : '';
  return IN_PARENTHESES.test(remark) ? remark.replace(IN_PARENTHESES, summary) : summary;
}
