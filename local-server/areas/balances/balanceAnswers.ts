/*
 * Joins the answers of all balance lists, those of customers, logistics companies and providers,
 * into one array for registration in a single place.
 */
import { customerBalanceAnswers } from './customerBalances';
import { customerBillingAnswers } from './customerBilling';
import { logisBalanceAnswers } from './logisBalances';
import { providerBalanceAnswers } from './providerBalances';
import { statementLineAnswers } from './statementLines';

export const balanceAnswers = [
  ...customerBalanceAnswers,
  ...customerBillingAnswers,
  ...logisBalanceAnswers,
  ...providerBalanceAnswers,
  ...statementLineAnswers,
];
