/*
 * Describes the export of one sample lending as a table of goods with sums and notes. Loading
 * finds the bill, asks which amounts the caller may not see, and strips them from rows and sums
 * alike.
 */
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { billRecord } from '../../book/forms/billRecord';
import { sampleLendingKind } from '../../book/kinds/sampleLending';
import { hiddenFields } from '../../core/rights';
import { withoutHidden } from '../../core/withoutHidden';
import type { ExportTarget } from '../../exports/ExportTarget';

/**
 * The lending kind's own amounts right decides whether price and total are shown.
 */
const { amounts, name } = sampleLendingKind;

/** One lending with its goods, to hand to the customer. */
export const sampleLendingExport: ExportTarget = {
  id: '20007',
  title: name,
  columns: [
    ['show_mat_propdres_styleid', ['款号', 'Style no.']],
    ['mat_propdres_style_name', ['名称', 'Name']],
    ['show_mat_propdres_colorid', ['颜色', 'Colour']],
    ['show_mat_propdres_sizeid', ['尺码', 'Size']],
    ['num', ['数量', 'Qty'], 'number'],
    ['price', ['单价', 'Price'], 'number'],
    ['total', ['金额', 'Amount'], 'number'],
  ],
  load({ pk }, call) {
    const { set } = call;
    const bill = bookOf(set).getValid(String(pk), sampleLendingKind);
    // One hidden set serves both the rows and the sums; otherwise a hidden total could still be
    // read from the sum.
    const hidden = hiddenFields(call, { price: amounts, total: amounts });
    // A lending without a planned return date gives an empty text, and its note is left out.
    const due = String(bill.extra['rentalScheduledDate'] ?? '');
    return {
      rows: billRecord(call, bill).details.map((line) => withoutHidden(line, hidden)),
      sums: withoutHidden({ num: bill.totalNum, total: bill.total }, hidden),
      notes: [
        `${bill.billno}  ${bill.prodate}  ${billNames(set, bill).partner}`,
        ...(due ? [`${set.say(['预计归还日期', 'Due back'])} ${due}`] : []),
      ],
    };
  },
};
