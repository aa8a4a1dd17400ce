import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native';
import type { BillFormParams } from '@/billing/screen/BillFormParams';

type AnyState = NavigationState | PartialState<NavigationState>;

/** A bill form that is open in some stack. */
export interface OpenBillRoute {
  params: BillFormParams;
  /** Key of the navigator that shows it. */
  stackKey?: string;
}

export type SelvoExportTarget = 'editOpen' | 'newOpenWithGoods' | 'newOpen' | 'none';

const routesNamed = (state: AnyState | undefined, name: string): OpenBillRoute[] =>
  (state?.routes ?? []).flatMap((route) => [
    ...(route.name === name ? [{ params: route.params ?? {}, stackKey: state?.key }] : []),
    ...routesNamed(route.state, name),
  ]);

export function classifySelvoExportTarget(open: OpenBillRoute | undefined): SelvoExportTarget {
  if (!open) return 'none';
  const { id, isFromCopy, selvoHasGoods } = open.params;
  if (id && !isFromCopy) return 'editOpen';
  return selvoHasGoods ? 'newOpenWithGoods' : 'newOpen';
}

const isBlocked = (target: SelvoExportTarget) => target === 'editOpen' || target === 'newOpenWithGoods';

/** The open form of that route, also in a hidden tab. One that can't take lines comes first. */
export function findOpenBillRoute(state: AnyState | undefined, routeName: string): OpenBillRoute | undefined {
  const open = routesNamed(state, routeName);
  return open.find((route) => isBlocked(classifySelvoExportTarget(route))) ?? open.at(-1);
}

/** Runs the commit step, unless the open form can't take lines. Resolves with whether it can't. */
export async function commitRelsUnlessExportBlocked(
  target: SelvoExportTarget,
  commit: () => Promise<unknown>,
): Promise<boolean> {
  if (isBlocked(target)) return true;
  await commit();
  return false;
}

/** Goes back to the open form, in whichever tab it is, and hands the lines to it. */
export const buildSelvoReopenNavigateAction = (
  { stackKey }: OpenBillRoute,
  routeName: string,
  params: Pick<BillFormParams, 'nonce' | 'skus' | 'selvo'>,
): NavigationAction => ({
  ...CommonActions.navigate(routeName, params, { merge: true, pop: true }),
  target: stackKey,
});
