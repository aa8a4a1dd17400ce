/*
 * Renders the hook against prepared stores and compares the translated labels, so both the choice
 * and the order of tabs are checked.
 */
import { container } from '@client/base/container/storeContainer';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { renderHook } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { useVekTabs } from './useVekTabs';

// Dropping '321' costs only the catalogue. The auditor has both rights, so `checkAccount` alone
// hides his tabs.
test.each([
  ['a user with both rights', ['320', '321'], 0, ['Home', 'Catalogue', 'Tasks', 'Data', 'Apps']],
  ['a user without the catalogue', ['320'], 0, ['Home', 'Tasks', 'Data', 'Apps']],
  ['an auditor, whatever his rights', ['320', '321'], 1, ['Home', 'Tasks', 'Data']],
])('%s', (_, permissionIds, checkAccount, labels) => {
  // Set before the hook renders, so its first result already counts.
  runInAction(() => {
    container.resolve(UserStore).user = { checkAccount };
    container.resolve(PermissionSvc).permissionIds = permissionIds;
  });
  const { result } = renderHook(useVekTabs, { wrapper: LocalizationProvider });
  expect(result.current.map(({ options }) => options.tabBarLabel)).toEqual(labels);
});
