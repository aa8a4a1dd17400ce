/*
 * Holds the building blocks that lists of return notices share: the filter row and the tag for the
 * state of a notice, some report fields, the common setup of lists by line, and the permission
 * check before a page opens. noticeLines puts the pieces together, with its tag from stateTag and
 * its difference column from difference. Texts, business parameters and permissions are looked up
 * when a function here is called, not when the module loads.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { Theme } from '@client/base/theme/theme';
import { ReturnNoticeState } from '@client/contract/returnNotices';
import { choiceRow, option } from '@/components/list-filter/rowMakers';
import {
  type FieldValue,
  optionalText,
  quantity,
  type ReportField,
  text,
} from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import type { CellTag } from '@/components/table-list-cell/TableListCellItem';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';

const { t } = i18n;

const { open, completed, voided } = ReturnNoticeState;

export const stateRow = () =>
  choiceRow(
    'flag',
    t('billStatus'),
    option(t('all'), '', true),
    option(t('pending'), open),
    option(t('returnNoticeCompleted'), completed),
    option(t('voidedStatus'), voided),
  );

interface StateFields {
  flag: ReturnNoticeState;
  flagName: string;
}

/**
 * The title is the name that came with the row; the flag decides the color alone, so an open
 * notice is blue and a completed or voided one has the secondary color.
 */
export const stateTag = ({ flag, flagName }: StateFields, colors: Theme['colors']): CellTag => ({
  title: flagName,
  style: { color: flag === open ? colors.blueColor : colors.secondaryInfoColor },
});

/** What was announced and has not been returned. */
export const difference = (): ReportField => ({
  ...quantity('requisitionDifference'),
  // Number() also takes text: "3" gives the danger color, while "0", "0.00" and a missing value
  // count as nothing left to return.
  colorOf: (value, colors) => (Number(value) ? colors.dangerColor : colors.primaryInfoColor),
});

/** On a line of its own, if there is one. */
export const remark = (): ReportField => ({ ...optionalText('remark'), hasOwnLine: true });

/** "26-12-31". */
export const shortDate = (date: FieldValue) => dateUtil.simpleStringFromDate(String(date ?? ''));

interface LineRow extends StateFields {
  styleId: string;
  styleCode: string;
  styleName: string;
  styleFileId: string;
}

/** What the lists by line have in common. `returned` is the title of the returned quantity. */
export function noticeLines<Row extends LineRow>(returned: TextKey) {
  // Resolved once per list, but the two names are read inside the title functions below, so a
  // title shows the name at the time it is asked for.
  const params = container.resolve(BizParamsStore);
  return {
    filtersIn: 'jsonparam',
    search: 'styleCodeOrName',
    placeholder: 'searchStyleNoOrName',
    hasPeriodInSearchBar: true,
    // tags stands after the spread, so the state tag wins over tags that goods might set.
    head: (line: Row, colors: Theme['colors']) => ({
      ...goods<Row>('styleCode', 'styleName', 'styleFileId')(line),
      tags: [stateTag(line, colors)],
    }),
    fields: {
      styleName: text('noticeStyleName'),
      styleId: text('styleNo'),
      billNo: text('billNoField'),
      prodate: text('requestDate'),
      colorName: text(() => params.getColorName()),
      sizeName: text(() => params.getSizeName()),
      num: quantity('num'),
      backNum: quantity(returned),
      diffNum: difference(),
      flagName: text('billStatus'),
      sellerName: text('salesperson'),
      remark: remark(),
    },
    opens: 'details',
    // The link needs the id of the style, not the styleCode that the head shows.
    titleOpens: ({ styleId }: Row): RouteLink => ({ screen: 'GoodsDetails', payLoad: { id: styleId } }),
  } as const;
}

export const hasRight = ({ id }: { id: string }) => container.resolve(PermissionSvc).hasPermission(id);

/** Whether the user may go on. If not, tells them so. */
export function mayOpen(right: { id: string }): boolean {
  // The toast comes with the refusal, so a caller such as backBill just drops its link on false.
  if (!hasRight(right)) toast.show(t('noPermission'));
  return hasRight(right);
}
