import { linkedCompanyAnswers } from './linkedCompanies';
import { partnerGoodsAnswers } from './partnerGoods';
import { partnerOrderAnswers } from './partnerOrders';
import { partnerReportAnswers } from './partnerReports';

/** What companies do with each other on the partner network. */
export const partnerNetworkAnswers = [
  ...linkedCompanyAnswers,
  ...partnerGoodsAnswers,
  ...partnerOrderAnswers,
  ...partnerReportAnswers,
];
