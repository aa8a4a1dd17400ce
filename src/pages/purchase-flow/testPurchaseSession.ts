/*
 * Wraps the sales session for purchase tests: `start` passes its options on, adds a provider and
 * syncs the goods before it returns.
 */
import { PartnerKind } from '@client/contract/values';
import { salesSession } from '@/pages/sale-flow/testSalesSession';

/** For tests of the purchase forms: as `salesSession`, with the provider Mill. */
export function purchaseSession() {
  const session = salesSession();
  return {
    // A getter, so the service is read from the wrapped session at each access.
    get service() {
      return session.service;
    },
    open: session.open,
    async start(...options: Parameters<typeof session.start>) {
      const started = await session.start(...options);
      const { goods } = started;
      const mill = { id: goods.addPartner({ name: 'Mill', dwxzcode: PartnerKind.provider }), name: 'Mill' };
      await goods.sync();
      return { ...started, mill };
    },
  };
}
