import { assumed } from './assumed';
import { byApiKey, type ServerResult } from './operation';

export enum ESignStatus {
  SUCCESS = 'success',
  /** Few paid signatures are left. Signing still works. */
  BALANCEALERT = 'balanceAlert',
  NOT_OPENED = 'notOpened',
}

export interface Contract {
  /** Present once a contract exists. */
  contractNo?: string;
  /** Alternative URLs of the code that the customer scans. */
  miniProgramCodeUrl?: string[];
  /** What to do next, when there is no contract. */
  miniProgramCodeContent?: string;
  /** The signed statement's document. */
  docId?: string;
}

/** The parameters that a statement's PDF was made with, without the session id. */
export type StatementToSign = Record<string, unknown>;

export const eSignatureOps = {
  status: byApiKey<object, ServerResult<{ status: string }>>(assumed('qv-esign-checkStatus')),
  signBill: byApiKey<{ pk: string }, ServerResult<Contract>>(assumed('qv-esign-createSaleContract')),
  signStatement: byApiKey<{ jsonParam: StatementToSign }, ServerResult<Contract>>(
    assumed('qv-esign-createStatementContract'),
  ),
};
