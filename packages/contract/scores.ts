import { byInterface, type DateFilter, type ListParams, type ListResult, type SaveResult } from './operation';

/** One change of a customer's points. */
export interface ScoreRow {
  id: string;
  prodate: string;
  optime: string;
  typename: string;
  /** Negative when points were taken. */
  score: string;
  /** The bill on which they were spent. */
  billno?: string;
  rem?: string;
  /** Who adjusted or cleared them. */
  opname?: string;
  /** Assumed field. "1": a clearing that can be undone. */
  cancelFlag?: string;
}

type ScoreList = ListParams<DateFilter> & { dwid: string };

export const scoreOps = {
  /** All changes, newest first. They add up to the customer's points. */
  details: byInterface<ScoreList, ListResult<ScoreRow>>('ql-14511'),
  /** The changes that users made: adjustments and clearings. */
  operations: byInterface<ScoreList, ListResult<ScoreRow>>('ql-14513'),
  /**
   * `seenScore` are the customer's points as the form has shown them; see `CHANGED_MEANWHILE`. `hashkey` identifies the
   * submission; see `RESUBMITTED`.
   */
  adjust: byInterface<
    { jsonparam: { dwid: string; score: string; seenScore?: string; rem?: string; hashkey?: string } },
    SaveResult
  >('sf-14541-1'),
  /** Gives one customer back the points that a clearing took. */
  undoClearing: byInterface<{ pk: string }>('cs-cancelVipScoreClearLog'),
};
