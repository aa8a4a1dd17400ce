import { container } from '@client/base/container/storeContainer';
import { DBSvc } from '@/core/database/DBSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { AccountSet } from '../../../local-server/core/AccountSet';
import type { TestService } from '../../../local-server/testing';
import { startTestSession } from './testSession';

interface Options {
  mobile?: string;
  /** System parameters that differ from the sample business's. Those of an earlier call are dropped. */
  params?: Record<string, string>;
}

/** For tests: a session with its user, parameters, rights and local tables loaded, and no timer running. */
export async function startLoadedTestSession(
  service: TestService,
  { mobile, params = {} }: Options = {},
): Promise<AccountSet> {
  const userStore = startTestSession(service, mobile);
  const set = service.state.accountSet(String(userStore.bizUnitId));
  set.params.clear();
  for (const [code, value] of Object.entries(params)) set.params.set(code, value);

  const bizParams = container.resolve(BizParamsStore);
  await userStore.loadBasicParamData(false);
  await Promise.all([
    userStore.loadPriceTypeItems(),
    bizParams.loadSystemParams(),
    bizParams.loadSystemParamsOnlySuper(),
    bizParams.loadRolesParams(),
    bizParams.loadSensitiveFieldsParams(),
    container.resolve(PermissionSvc).loadPermissionIds(),
    container.resolve(DBSvc).syncData(),
  ]);
  service.reset();
  return set;
}
