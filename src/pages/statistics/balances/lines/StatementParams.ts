import type { FilterDefaults } from '@/components/list-filter/filterRow';

/** The route parameters of a statement. Its page hands them on to the export and to the list of all bills. */
export interface StatementParams {
  /** The customer, the parent customer or the provider. */
  dwid?: string;
  /** Limits the statement to one shop. */
  shopid?: string;
  /** The partner's name. */
  title?: string;
  /** Initial filters, by the keys of their rows. */
  filterParams?: FilterDefaults;
  /**
   * The dates that the list of all bills starts with, unless the user has chosen others. The statement itself has the
   * open bills of all dates, which make up the balance.
   */
  period?: { start: string; end: string };
}
