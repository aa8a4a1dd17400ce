export interface ReturnGoodsNotiParams {
  /** Absent for a new notice. */
  id?: string;
  /** Called after a change: with the id of the notice or, if the whole list must reload, without one. */
  refresh?(id?: string): void;
}
