import { permissionMap } from '@client/contract/permissions';
import type { ReportParams } from '@/components/report/ReportParams';
import type { RouteAccepting, RouteLink } from '@/core/navigation/RouteParamList';

interface Target {
  screenPermId?: string;
  /** Passes on the period. */
  date?: boolean;
  /** Passes on the shop. */
  shop?: boolean;
  /** The tab that the report opens. */
  tabMode?: string;
}

/** The page behind a figure. */
export type TapTarget = Extract<RouteLink, { screen: RouteAccepting<ReportParams> }> & Target;

export type TapTargets = Partial<Record<string, TapTarget>>;

/** The customers who owe in the chosen shop. */
export const DEBTORS: TapTarget = {
  screen: 'CustomerList',
  payLoad: { debtorsOnly: true },
  screenPermId: permissionMap.basicMessage.customer.detail.id,
  shop: true,
};
