/** What is being signed. */
export enum eventType {
  SALE = 'sale',
  STATEMENT = 'statement',
}

export interface StatementSignParam {
  /** Receives the id of the created document. */
  completeHandler?(docId: string): void;
  /** The parameters that the statement's PDF was made with. */
  [name: string]: unknown;
}

export type SignRequest =
  | { event: eventType.SALE; param: { pk: string } }
  | { event: eventType.STATEMENT; param: StatementSignParam };
