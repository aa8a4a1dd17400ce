/*
 * Supplies the list of sent bills with its sorting, filters and page requests, and adds searching
 * by number and voiding. `SendListStore` holds the shared list state, such as the query and the
 * loaded rows, and this class fills in what is specific to sent bills. Voiding may first ask the
 * user, then sends the request and announces the change by type of bill.
 */
import { injectable } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { SentBillRow } from '@client/contract/pickingBills';
import { VerifyFlag } from '@client/contract/warehouse';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { SystemParamsStore } from '@client/vek-component/params/SystemParamsStore';
import { VerifyConfig } from '../verifyInfo';
import { WmsDeliverApi } from '../WmsDeliverApi';
import { announceSent } from './announceSent';
import { newestFirst, SendListStore } from './SendListStore';

/** Whether voiding a sent bill needs a question, because its logistics are filled in. */
export const needConfirmVoidBySentExpress = (hasLogisFlag: unknown): boolean => hasLogisFlag === 1;

/** The bills that sent picked goods. */
@injectable()
export class HasSendStore extends SendListStore<SentBillRow> {
  constructor(readonly systemParamsStore: SystemParamsStore) {
    super();
    // Set after `super()`, since the fields of the base class exist only from then on. The labels
    // are translated once, when the store is created.
    this.sortOptions = newestFirst([
      ['optime', i18n.t('updatedTime')],
      ['billNo', i18n.t('billNo')],
      ['shopId', i18n.t('shopField')],
    ]);
  }

  /**
   * The ids of the voided filter are numbers, while those of the check status are converted to
   * text.
   */
  override get filterConfigs(): FilterConfig[] {
    return [
      this.targetFilter,
      {
        name: 'invalidFlag',
        label: i18n.t('isVoided'),
        placeholder: i18n.t('selectIfVoided'),
        type: 'select',
        options: [
          { id: 1, name: i18n.t('yesOption') },
          { id: 0, name: i18n.t('noOption') },
        ],
      },
      ...this.commonFilters([
        {
          name: 'verifyFlag',
          label: i18n.t('goodsCheckStatus'),
          placeholder: i18n.t('selectGoodsCheckStatus'),
          type: 'select',
          options: [VerifyFlag.notVerify, VerifyFlag.verified].map((flag) => ({
            id: String(flag),
            name: VerifyConfig[flag].name,
          })),
        },
      ]),
    ];
  }

  /**
   * One picking bill may not identify a row here, so the id of the sent bill does.
   */
  protected override keyOf({ billId }: SentBillRow) {
    return billId;
  }

  protected requestPage(pageNo: number) {
    return WmsDeliverApi.findPickingDeliveredList({
      pageNo,
      pageSize: this.pageSize,
      jsonParam: this.query,
    });
  }

  /** Lists the bills with this number, and resolves to whether there are any. */
  async searchNumber(number: string): Promise<boolean> {
    // Drops the picking bills that the list was opened with, so that they don't narrow the search.
    this.setPickingBillNos('');
    this.setSearchKey(number);
    // Must finish first, because the answer is read from the freshly loaded `list`.
    await this.load(1);
    return this.list.length > 0;
  }

  /** Resolves to whether the bill was voided. */
  async cancelBill(bill: Pick<SentBillRow, 'billId' | 'billType' | 'hasLogisFlag'>): Promise<boolean> {
    // Covers bills with logistics filled in. For others nothing is asked here, so the caller has
    // to ask beforehand, as `voidBill` in `HasSend` does.
    const isAsked = needConfirmVoidBySentExpress(bill.hasLogisFlag);
    if (isAsked && !(await askToConfirm(i18n.t('confirmVoidSentBill')))) return false;
    const { ok } = await runWithLoading(() => WmsDeliverApi.cancelDeliverBillBill({ pk: bill.billId }), {
      success: i18n.t('operationDone'),
    });
    // Also after a failure, since the bill may have been voided although the response was lost.
    announceSent(bill.billType);
    // False also if the user declined above, where nothing was sent or announced.
    return ok;
  }
}
