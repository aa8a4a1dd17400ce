import { container } from '@client/base/container/storeContainer';
import { useEffect, useState } from 'react';
import { SubApi } from '@/core/api/SubApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { useObserved } from '@/hooks/useObserved';
import type { BillSource, RegionControlParams } from './billSource';

/** Returns nothing once the account or the login has changed. */
export type BillRegionControl = (
  getSource: () => BillSource | undefined,
) => Pick<RegionControlParams, 'billSource'> | undefined;

const currentAccountId = () => container.resolve(UserStore).user?.bizUnitId;

/** Names the current login, if it is one of that account and area control applies to it. */
function accessKeyOf(accountId: ReturnType<typeof currentAccountId>): string | undefined {
  const { user, isCheckAccount } = container.resolve(UserStore);
  const applies = container.resolve(BizParamsStore).isEnableAreaControl() && !isCheckAccount;
  return applies && accountId && user?.bizUnitId === accountId && user.sessionid
    ? JSON.stringify([accountId, user.sessionid])
    : undefined;
}

/** Returns a function only while area control is offered. The server is asked once per mount and login. */
export function useBillRegionControl(enabled = true): BillRegionControl | undefined {
  const [accountId] = useState(currentAccountId);
  const loginKey = useObserved(() => accessKeyOf(accountId));
  const key = enabled ? loginKey : undefined;
  const [confirmedKey, setConfirmedKey] = useState<string>();

  useEffect(() => {
    setConfirmedKey(undefined);
    if (!key) return;
    let isCurrent = true;
    SubApi.getRegionControlAccess().then(
      (answer) => {
        // Either value of `sandboxAllowed` grants access.
        const isGranted =
          answer.success !== false && typeof (answer.data ?? answer).sandboxAllowed === 'boolean';
        if (isCurrent && isGranted) setConfirmedKey(key);
      },
      (error) => kwlog(`getRegionControlAccess: ${error}`),
    );
    return () => {
      isCurrent = false;
    };
  }, [key]);

  if (!key || key !== confirmedKey || !accountId) return undefined;
  return (getSource) => {
    if (accessKeyOf(accountId) !== key) return undefined;
    const source = getSource();
    return { billSource: source && { ...source, accountId } };
  };
}
