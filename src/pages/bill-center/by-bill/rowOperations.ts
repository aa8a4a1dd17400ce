import { i18n } from '@client/base/i18n/i18n';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import type { ActionKey } from '@/billing/kinds/KindDetail';

/** What the "more" sheet of a row offers, besides the actions with an icon of their own. */
export type RowOperation =
  | 'billETicket'
  | 'copy'
  | 'copyas'
  | 'editHistory'
  | 'end'
  | 'picking'
  | 'printBarCode'
  | 'printBarcode'
  | 'printPreview'
  | 'setInvdisflag';

interface Operation {
  /** The action of the bill's kind whose right it needs. */
  action: ActionKey;
  title: string;
  icon: GlyphName;
  /** Also offered for disabled bills. */
  forDisabled?: boolean;
}

const { t } = i18n;

interface MarkedBill {
  /** "1": the stock is allotted. */
  invdisflag?: string;
}

const operations: Record<RowOperation, (bill: MarkedBill) => Operation> = {
  billETicket: () => ({ action: 'checkTicket', title: t('_billing.viewTicket'), icon: 'eye' }),
  copy: () => ({ action: 'copy', title: t('copy'), icon: 'copy', forDisabled: true }),
  copyas: () => ({ action: 'copyas', title: t('copyas'), icon: 'transfer', forDisabled: true }),
  editHistory: () => ({
    action: 'changeHistory',
    title: t('_billing.editHistory'),
    icon: 'calendar',
    forDisabled: true,
  }),
  end: () => ({ action: 'finish', title: t('_billing.end'), icon: 'check' }),
  picking: () => ({ action: 'wmsPick', title: t('billToPick'), icon: 'parcel' }),
  printBarCode: () => ({ action: 'printBarCode', title: t('printBarcode'), icon: 'scan' }),
  printBarcode: () => ({ action: 'printBarcode', title: t('printBarcode'), icon: 'scan' }),
  printPreview: () => ({ action: 'printPreView', title: t('printPreview'), icon: 'picture' }),
  setInvdisflag: ({ invdisflag }) => ({
    action: 'setInvdisflag',
    title: t(invdisflag === '1' ? 'undoReadyMark' : '_billing.setInvdisflag'),
    icon: 'parcel',
  }),
};

export const rowOperation = (key: RowOperation, bill: MarkedBill): Operation => operations[key](bill);
