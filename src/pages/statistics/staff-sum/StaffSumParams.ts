import type { ReportParams } from '@/components/report/ReportParams';

/** The parameters of the pages about one staff member's sales. */
export interface StaffSumParams extends ReportParams {
  staffId: string;
  staffName: string;
}
