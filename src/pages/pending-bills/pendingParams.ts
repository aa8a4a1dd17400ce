/** The route parameters with which a form resumes a pending bill. */
export interface ResumedBill {
  id: string;
  pendingBill: true;
  /** Only for a sales bill. */
  isFromPending?: true;
}

export interface PendingListParams {
  /** Receives the chosen bill. Without it the list opens the bill's form. */
  completeHandler?(bill: ResumedBill): void;
  /** Lists only this partner's bills at first: `value` is the name, `paramValue` the id. */
  dwItem?: { value: string; paramValue: string };
}
