import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { loadParams } from '../loadParams';

const PARAM_SHOW_ORDER_DETAIL = 'wms_show_order_detail_in_merge';

/** Whether the pages that combine picking bills also show the progress of the orders. */
export const useShowOrderDetailInMerge = (): boolean =>
  useLoaded(() => loadParams([PARAM_SHOW_ORDER_DETAIL])).value?.[PARAM_SHOW_ORDER_DETAIL] === '1';
