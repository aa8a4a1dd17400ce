import { linkedCompanyAnswers } from './linkedCompanies';
import { partnerGoodsAnswers } from './partnerGoods';
import { partnerOrderAnswers } from './partnerOrders';

/** What companies do with each other on the partner network. */
export const partnerNetworkAnswers = [
  ...linkedCompanyAnswers,
  ...partnerGoodsAnswers,
  ...partnerOrderAnswers,
];
