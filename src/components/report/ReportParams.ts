import type { FilterDefaults } from '@/components/list-filter/filterRow';

/** The parameters of a report's route. A statistics page passes its period and its shop. */
export interface ReportParams {
  isFromStatistics?: boolean;
  /** "YYYY-MM-DD" */
  prodate1?: string;
  prodate2?: string;
  /** "0" for all shops. */
  shopId?: string;
  shopName?: string;
  /** The tab to open. */
  tabMode?: string;
  /** Replaces the report's title. */
  title?: string;
  /** Initial filters, by the keys of their rows. */
  defaultFilterParams?: FilterDefaults;
}
