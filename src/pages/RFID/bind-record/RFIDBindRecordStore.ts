/*
 * Supplies a generic table page with past bindings. The base store asks for pages through
 * `requestPage`, turns each record into a cell through `getItemFormModel` and takes the summary
 * from `getBottomItems`. The constructor sets the page up for looking things up: no add button, no
 * filter, just a search by goods.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { BindRecord } from '@client/contract/rfid';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { RFIDApi } from '@/core/rfid/RFIDApi';

/** Past bindings, the latest first. */
@injectable()
export class RFIDBindRecordStore extends PageTableBaseStore<BindRecord> {
  constructor(readonly api: RFIDApi) {
    super();
    this.fastAddBtnHidden = true;
    this.disabled = true;
    this.updateSearchConfig({ placeholder: i18n.t('goods'), filterHidden: true });
  }

  /**
   * The common parameters from the base class are sent along with the search text, which the
   * service expects as `searchToken`.
   */
  protected requestPage({ searchText }: ListQuestion) {
    return this.api.bindRFIDList({ ...this.getCommonParam(), jsonParam: { searchToken: searchText } });
  }

  getItemFormModel(record: BindRecord): TableListCellItem<BindRecord> {
    const { t } = i18n;
    return {
      key: record.id,
      header: {
        title: joinTexts(
          [record.code, joinTexts([record.colorName, record.sizeName], '/'), record.name],
          '  ',
        ),
      },
      contentItems: [
        { title: t('num'), titleValue: record.num, isFigure: true },
        { title: t('operator'), titleValue: record.opname },
        { title: t('processedAt'), titleValue: record.optime },
      ],
      originData: record,
    };
  }

  /**
   * The total shows 0 when the summary carries no `num`.
   */
  protected getBottomItems({ num = '0' }: Partial<BindRecord>) {
    return [{ title: i18n.t('totalNum'), titleValue: num }];
  }
}
