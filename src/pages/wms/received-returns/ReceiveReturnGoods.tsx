/*
 * Bundles the list of return orders, the form for one order and a selection page into one flow
 * with its own routes. The caller supplies the business parameters and decides what leaving the
 * flow does.
 */
import { BizWrap } from '@client/vek-component/flow/BizWrap';
import { SelectPage } from '@client/vek-component/select/SelectPage';
import type { ReturnBizParams } from './flowRoutes';
import { ReceiveReturnGoodsForm } from './ReceiveReturnGoodsForm';
import { ReceiveReturnGoodsList } from './ReceiveReturnGoodsList';

/**
 * The pages reach each other by these names, and `initRoute` has to be one of them.
 */
const routes = [
  { name: 'vek-receive-return-goods-list', component: ReceiveReturnGoodsList },
  { name: 'vek-receive-return-goods-form', component: ReceiveReturnGoodsForm },
  { name: 'vek-receive-return-goods-select-page', component: SelectPage },
];

interface ReceiveReturnGoodsProps {
  /**
   * Lets a caller start elsewhere than in the list, which is the default.
   */
  initRoute?: string;
  onBack(): void;
  bizParams: ReturnBizParams;
}

/** Lists the return orders of customers, and receives their goods. */
export const ReceiveReturnGoods = ({
  initRoute = 'vek-receive-return-goods-list',
  onBack,
  bizParams,
}: ReceiveReturnGoodsProps) => (
  <BizWrap routes={routes} initRoute={initRoute} onBack={onBack} bizParams={bizParams} />
);
