/*
 * Loads the later payments of the bill named in routeParam and keeps them in the base class's map,
 * each with a ready description. It is driven through the inherited refresh, after routeParam has
 * been set.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { BillCollection } from '@client/contract/collections';
import { CollectionApi } from '@/core/api/CollectionApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { CollectionRecordParams } from './collectionRecordParams';
import { payDescription } from './payDescription';
import { ALL_ROWS, RecordListStore } from './RecordListStore';

type CollectionRow = BillCollection & { payDesc: string };

/** The later payments of one bill. */
@injectable()
export class CollectionRecordStore extends RecordListStore<CollectionRow> {
  routeParam: CollectionRecordParams = { billId: '', billData: {} };

  constructor(api: CollectionApi, bizParmsStore: BizParamsStore, permissionSvc: PermissionSvc) {
    super(api, bizParmsStore, permissionSvc);
  }

  async load(): Promise<void> {
    const { billId: bizOrderId } = this.routeParam;
    const { dataList = [] } = await this.api.fetchCollectBill({
      bizOrderId,
      jsonparam: { bizOrderId },
      pagesize: ALL_ROWS,
    });
    // The description is computed once per load, so drawing a row needn't repeat it. Rows are
    // keyed by verifyBillId: if two shared one, the later would replace the earlier.
    this.showRows(dataList.map((row) => [row.verifyBillId, { ...row, payDesc: payDescription(row) }]));
  }
}
