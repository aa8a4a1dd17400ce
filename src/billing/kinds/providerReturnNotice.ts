import { ServerBillType } from '@client/contract/bills';
import { BillType } from '../BillType';
import { defineKind } from './defineKind';

export const providerReturnNoticeKind = defineKind({
  type: BillType.FactoryReturnNoti,
  serverType: ServerBillType.providerReturnNotice,
  title: 'providerReturnNotice',
  side: 'purchase',
  prices: 'purchase',
  changes: [],
});
