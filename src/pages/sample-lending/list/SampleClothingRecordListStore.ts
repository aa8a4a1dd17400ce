/*
 * Describes the report of lent and returned samples to ReportStore and builds its screen from that
 * description. Everything here is configuration, namely the request, the fields with their titles,
 * the sort keys and the order of the columns. The class adds no state or methods of its own.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { LendingRecordRow } from '@client/contract/sampleLendings';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { SampleClothingLendingApi } from '../SampleClothingLendingApi';

/** One row for each line of samples that was lent or came back. */
@injectable()
export class SampleClothingRecordListStore extends ReportStore<LendingRecordRow> {
  constructor(api: SampleClothingLendingApi, params: BizParamsStore) {
    // The titles of colour and size are functions, so their names are looked up when the report
    // asks for them. They use the parameter `params`, since `this` is not available before super()
    // returns.
    super({
      title: 'loanRecords',
      request: api.findRentalDetails,
      filtersIn: 'jsonParam',
      hasPeriodInSearchBar: true,
      head: goods('styleCode', 'styleName', 'styleFileId'),
      fields: {
        backFlag: {
          ...text('type'),
          // '1' is shown as returned and any other non-empty flag as lent, which includes the
          // string '0'. An empty or missing flag leaves the cell blank.
          show: (flag) => (flag ? i18n.t(flag === '1' ? '_lending.back' : '_lending.lent') : ''),
        },
        color: text(() => params.getColorName()),
        size: text(() => params.getSizeName()),
        num: quantity('num'),
        dwName: text('customer'),
        billNo: {
          ...text('billNo'),
          // A row without a lendingId yields undefined and so names no form to open.
          opens: ({ lendingId: id }: { lendingId?: string }) =>
            id ? { screen: 'SampleClothingLendingForm', payLoad: { id } } : undefined,
        },
        proDate: text('date'),
      },
      sort: ['proDate', 'num'],
      row: ['backFlag', 'num', 'color', 'size', 'dwName', 'billNo', 'proDate'],
      figure: 'num',
      sums: [],
    });
  }
}

export const SampleClothingRecordListScreen = reportScreen(SampleClothingRecordListStore, { isSplit: false });
