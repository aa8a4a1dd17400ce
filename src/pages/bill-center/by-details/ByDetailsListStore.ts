import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import type { BillKind } from '@/billing/kinds/defineKind';
import type { ReportDefinition } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import type { PictureFields } from '../adaptiveImageColor';
import { findPictures } from '../findPictures';
import { hasKindRight } from '../hasKindRight';

interface LinesDefinition<Line extends object> extends ReportDefinition<Line> {
  /** The fields by which the picture of a line's colour is found. */
  pictures: PictureFields<Line>;
  /** The bill of a line and its partner. Without an id the number opens nothing. */
  billOf(line: Line): { id?: string; billno: string; partner?: string };
}

/** The lines of a kind's bills, one row per line. Its number opens the bill, a press elsewhere the line's fields. */
export abstract class ByDetailsListStore<Line extends object> extends ReportStore<Line> {
  constructor(
    readonly kind: BillKind,
    { pictures, billOf, ...definition }: LinesDefinition<Line>,
  ) {
    super({
      ...definition,
      // The lines have no ids. A key that stays after a change keeps the line's bill open beside the list.
      keyOf: (line) => billOf(line).billno,
      opens: 'details',
      complete: (lines) => findPictures(lines, pictures),
      links(line) {
        const { id, billno, partner = '' } = billOf(line);
        return [
          { text: `#${billno}`, opens: isIdSet(id) ? () => billPage(kind, id, billno) : undefined },
          { text: partner },
        ];
      },
    });
    this.bottomDataHidden = !hasKindRight(kind, 'sumData');
    this.updateSearchConfig({ filterHidden: true, sortFilterHidden: false });
  }
}

function billPage(kind: BillKind, id: string, billno: string): RouteLink | undefined {
  if (hasKindRight(kind, 'detail')) {
    return { screen: 'NewBillDetail', payLoad: { id, billno, billType: kind.type } };
  }
  toast.show(i18n.t('noPermission'));
}
