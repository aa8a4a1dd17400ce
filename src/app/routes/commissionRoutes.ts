/*
 * Combines the routes supplied by the `vek-commission` package with the staff commission screens
 * of the app in one loader map.
 */
import type { Id } from '@client/contract/session';
import { getRoutes } from '@client/vek-commission/getRoutes';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    StaffCommission: undefined;
    /** Without `id` the form creates a rule. */
    StaffCommissionRuleConfigForm: { id?: Id } | undefined;
    StaffCommissionRuleConfigList: undefined;
    'vek-commission': undefined;
  }
}

/**
 * Derived from the return type of `getRoutes`, so names and loaders follow the package's own
 * typing.
 */
type PackageRoute = ReturnType<typeof getRoutes>[number];

/**
 * Turns the package's list of `{ name, load }` into an object keyed by name; if a name occurs
 * twice, the later entry wins. `Object.fromEntries` widens the keys to string, and the cast
 * restores the names. It is not checked at runtime.
 */
const packageRoutes = Object.fromEntries(getRoutes().map(({ name, load }) => [name, load])) as Record<
  PackageRoute['name'],
  PackageRoute['load']
>;

/**
 * The spread comes first, so an entry written below replaces a package route of the same name.
 */
export const commissionRoutes = defineRoutes({
  ...packageRoutes,
  StaffCommission: () =>
    import('@/pages/staff-commission/ranking/StaffCommissionScreen').then(
      (page) => page.StaffCommissionScreen,
    ),
  StaffCommissionRuleConfigForm: () =>
    import('@/pages/staff-commission/rule-form/StaffCommissionRuleConfigForm').then(
      (page) => page.StaffCommissionRuleConfigForm,
    ),
  StaffCommissionRuleConfigList: () =>
    import('@/pages/staff-commission/rule-list/StaffCommissionRuleConfigList').then(
      (page) => page.StaffCommissionRuleConfigList,
    ),
});
