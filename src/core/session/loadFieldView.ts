import { runInAction } from 'mobx';
import type { UserApi } from '@/core/api/UserApi';
import type { UserStore } from './UserStore';

const CACHES = { altimo_customer_prop: 'customerPropsTds', altimo_provider_prop: 'providePropsTds' } as const;

export type PartnerMenuCode = keyof typeof CACHES;

/**
 * The keys of the optional customer or provider fields that the user has chosen to see, or undefined if the
 * user has no such view. The keys are cached for the session. Rejects when the request fails.
 */
export async function loadFieldView(
  userStore: UserStore,
  userApi: UserApi,
  menuCode: PartnerMenuCode,
): Promise<string[] | undefined> {
  const cache = CACHES[menuCode];
  if (!userStore[cache]) {
    const { listSelfView } = await userApi.fetchSelfView({ jsonparam: { menuCode } });
    const tds = listSelfView?.find(({ viewType }) => String(viewType) === '1')?.tds;
    runInAction(() => {
      userStore[cache] ||= tds ?? '';
    });
  }
  return userStore[cache] ? userStore[cache].split(',') : undefined;
}

/** Updates the session's copy after the view has been saved. */
export function setFieldView(userStore: UserStore, menuCode: PartnerMenuCode, tds: string): void {
  runInAction(() => {
    userStore[CACHES[menuCode]] = tds;
  });
}
