/*
 * Lists the bills that changed the stock of one SKU in one shop, with the goods shown in a bar of
 * the page. The route supplies both: its ids go into the request, and its descriptive values go
 * straight to the bar without being loaded again. Filters narrow the list by date, person and bill
 * number, and a row opens the bill behind it.
 */
import { injectable, useLocalStore } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { SkuFlowRow } from '@client/contract/stock';
import { SearchPushType, SearchType } from '@/components/list-filter/filterRow';
import { inputRow, pickerRow } from '@/components/list-filter/rowMakers';
import type { ReportParams } from '@/components/report/ReportParams';
import { ReportStore } from '@/components/report/ReportStore';
import { reportScreen } from '@/components/report/reportScreen';
import { InventoryApi } from '@/core/api/InventoryApi';
import { flowFields, flowSums, flowTitle } from './flowFields';
import { stockBillLink } from './stockBillLink';
import { TableMatHeaderView } from './TableMatHeaderView';

const { t } = i18n;

/**
 * Only id and invid reach the request. The other values are there for the bar, so the page that
 * opens this one must already have them; the two optional ones may be absent.
 */
export interface SkuFlowParams extends ReportParams {
  /** The SKU. */
  id: string;
  /** The shop. */
  invid: string;
  code: string;
  name: string;
  fileid?: string;
  thumbUrl?: string;
  color: string;
  size: string;
}

/** The bills that changed the stock of one colour and size in a shop. */
@injectable()
export class CurrentInventoryFlowStore extends ReportStore<SkuFlowRow> {
  constructor(api: InventoryApi) {
    super({
      title: '_home.stockFlow',
      request: api.fetchInvFlowList,
      filtersIn: 'jsonParam',
      // The route and the request use different names: id is sent as matid, and invid as invId.
      params: ({ id, invid }) => ({ matid: id, invId: invid }),
      filters: () => [
        { key: 'optime', type: SearchType.SearchTypeDate, title: t('opDate'), start: '', end: '' },
        {
          ...pickerRow('mainDeliver', SearchPushType.SearchPushTypeStaff, t('opPerson')),
          placeholder: t('chooseOpName'),
        },
        { ...inputRow('mainBillno', t('billNo')), placeholder: t('inputBillNo') },
      ],
      // The heading is built from the whole row, with the row's abstractMsg as the line below it.
      head: (row) => ({ header: { title: flowTitle(row), subTitle: row.abstractMsg } }),
      fields: flowFields(),
      sort: ['optime', 'num'],
      row: ['num', 'afterChangeNum', 'opName', 'optime'],
      figure: 'num',
      sums: flowSums,
      opens: stockBillLink,
    });
  }
}

function Goods() {
  // The cast relies on the page being opened with the full parameters. Without them there is
  // nothing to take the values from.
  const { code, name, fileid, thumbUrl, color, size } = useLocalStore<CurrentInventoryFlowStore>()
    .routeParam as SkuFlowParams;
  return <TableMatHeaderView {...{ code, name, fileid, thumbUrl }} ext1={color} ext2={size} />;
}

/**
 * The bar gets no props. It finds the store through useLocalStore, so it works only inside a
 * screen that provides this store.
 */
export const CurrentInventoryFlowScreen = reportScreen(CurrentInventoryFlowStore, { Bar: Goods });
