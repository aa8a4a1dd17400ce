/*
 * Joins the answers of the sales modules into one flat list. Each module exports an array of its
 * own answers, and they are spread here so that the result holds single answers, not nested
 * arrays.
 */
import { agencyAnswers } from './agency';
import { codePaymentAnswers } from './codePayments';
import { collectionAnswers } from './collections';
import { deliveryAnswers } from './deliveries';
import { deliveryAnalysisAnswers } from './deliveryAnalysis';
import { deliveryCheckAnswers } from './deliveryChecks';
import { orderAnalysisAnswers } from './orderAnalysis';
import { orderListAnswers } from './orderLists';
import { owedBillAnswers } from './owedBills';
import { owedGoodsAnswers } from './owedGoods';
import { saleBillAnswers } from './saleBills';
import { saleListAnswers } from './saleLists';
import { saleOrderAnswers } from './saleOrders';
import { specialGoodsAnswers } from './specialGoods';
import { terminationAnswers } from './terminations';
import { ticketAnswers } from './tickets';
import { verificationAnswers } from './verification';
import { waitDeliverAnswers } from './waitDeliver';

/**
 * A further module needs both its import and its spread to take part. Answers keep their order
 * within a module, and the modules follow one another as listed.
 */
export const salesAnswers = [
  ...agencyAnswers,
  ...codePaymentAnswers,
  ...collectionAnswers,
  ...deliveryAnalysisAnswers,
  ...deliveryAnswers,
  ...deliveryCheckAnswers,
  ...orderAnalysisAnswers,
  ...orderListAnswers,
  ...owedBillAnswers,
  ...owedGoodsAnswers,
  ...saleBillAnswers,
  ...saleListAnswers,
  ...saleOrderAnswers,
  ...specialGoodsAnswers,
  ...terminationAnswers,
  ...ticketAnswers,
  ...verificationAnswers,
  ...waitDeliverAnswers,
];
