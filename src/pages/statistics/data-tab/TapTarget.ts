import type { ReportParams } from '@/components/report/ReportParams';
import type { RouteAccepting, RouteLink } from '@/core/navigation/RouteParamList';

interface HandOver {
  /** Passes on the period. */
  date?: boolean;
  /** Passes on the shop. */
  shop?: boolean;
  /** The tab that the report opens. */
  tabMode?: string;
}

/** The page behind a figure. Only reports take over the section's period and shop. */
export type TapTarget = { screenPermId?: string } & (
  | ({ screen: RouteAccepting<ReportParams> } & HandOver)
  | (RouteLink & Partial<Record<keyof HandOver, undefined>>)
);

export type TapTargets = Partial<Record<string, TapTarget>>;
