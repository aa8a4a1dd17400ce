import type { BuyerRow, StyleFigureFilter } from '@client/contract/goodsStatistics';
import type { Id } from '@client/contract/session';

type Scope = Pick<StyleFigureFilter, 'prodate1' | 'prodate2' | 'shopid'>;

/** The parameters of the route "GoodsCustomerBuyDetails". */
export interface BuyerParams extends Scope, Required<Omit<BuyerRow, 'dwid' | 'ordernum' | 'back_optime'>> {
  clientid: Id;
  styleid: Id;
  marketdate: string;
}

/** The parameters of the route "GoodsCustomerBuyFlow". */
export interface BuyerFlowParams extends Record<'styleid' | 'dwid' | 'colorid' | 'sizeid', Id> {
  /** The style, the period and the shop. `facts` are further lines of the style's card. */
  goodsInfo: Scope & { code: string; name: string; fileid?: string; facts?: string[] };
}
