/*
 * Reads profits by group and the prices of styles; both members are plain senders that change
 * nothing here.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { profitOps } from '@client/contract/profits';

/** What sales have earned. */
@singleton()
export class ProfitApi {
  readonly fetchProfits = sender(profitOps.groups);
  readonly fetchStylePriceInstrument = sender(profitOps.stylePrices);
}
