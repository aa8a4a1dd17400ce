import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { type Loadable, useListLoad } from '@/components/page-tableview/useListLoad';

interface NoticeList extends Loadable {
  loadSingle(id: string): Promise<void>;
}

/** Reloads the notice with an id, or else the whole list. */
export function useNoticeRefresh(store: NoticeList) {
  const load = useListLoad(store);
  return useLatestCallback((id?: string | number) => {
    if (id === undefined) void load(true);
    else store.loadSingle(String(id)).catch((error) => kwlog(`loadSingle: ${error}`));
  });
}
