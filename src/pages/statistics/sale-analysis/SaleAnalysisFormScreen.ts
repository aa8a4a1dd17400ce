/*
 * Joins the store to the report page and shows the date grouping bar in it.
 */
import { reportScreen } from '@/components/report/reportScreen';
import { DateGroupBar } from './DateGroupBar';
import { SaleAnalysisFormStore } from './SaleAnalysisFormStore';

export const SaleAnalysisFormScreen = reportScreen(SaleAnalysisFormStore, { Bar: DateGroupBar });
