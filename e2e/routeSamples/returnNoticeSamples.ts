/*
 * Opens the return notice pages; only the sales form needs an existing notice, which it looks up
 * on the server.
 */
import { customerReturnNoticeOps } from '@client/contract/returnNotices';
import { testRequester } from '../../local-server/testRequester';
import type { RouteSamples } from './RouteSample';

export const returnNoticeSamples: RouteSamples = {
  FactoryReturnNoti: {},
  ReturnGoodsNotiForm: {},
  SaleReturnGoodsNotiForm: {
    async open({ client, service }) {
      const { dataList = [] } = await testRequester(service)(customerReturnNoticeOps.list, { flag: '1' });
      // Notices with a `source` are skipped. If every notice has one, `find` gives undefined and
      // this line throws.
      const { id } = dataList.find(({ source }) => !source)!;
      await client.navigate({ route: 'SaleReturnGoodsNotiForm', params: { id } });
    },
  },
  SaleReturnNoti: {},
};
