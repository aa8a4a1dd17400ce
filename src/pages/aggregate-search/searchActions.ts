import { toast } from '@client/base/dialogs/toast';
import { useEffect, useRef } from 'react';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { openFunctionItem } from '@/pages/home/functions/handleFunctionItemClick';
import { AggrregateType, type Hit } from './LocalSearch';
import type { SearchStore } from './SearchStore';

const TYPING_PAUSE_MS = 300;

export function toastFailure(work: Promise<unknown>): void {
  work.catch((error) => toast.show(error instanceof Error ? error.message : String(error)));
}

/** Opens a hit, and records the text that found it. */
export function openHit(store: SearchStore, hit: Hit): void {
  void store.history.add(store.keyWord);
  const { id, name } = hit;
  if (hit.type === AggrregateType.Goods) master_navigate('GoodsDetails', { id });
  else if (hit.type === AggrregateType.Function) openFunctionItem(hit.row);
  else if (hit.type === AggrregateType.Params) master_navigate('ParamValue', { code: hit.row.code });
  else master_navigate(hit.type === AggrregateType.Dwxx ? 'CustomerDetail' : 'ProviderDetail', { id, name });
}

/** Handlers for the search bar and the history. `onPause` runs when the user stops typing. */
export function useSearchInput(store: SearchStore, onPause = () => store.search()) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    type(text: string) {
      store.setSearchText(text);
      clearTimeout(timer.current);
      timer.current = setTimeout(() => toastFailure(onPause()), TYPING_PAUSE_MS);
    },
    submit(text = store.searchText) {
      store.setSearchText(text);
      clearTimeout(timer.current);
      toastFailure(store.submit());
    },
  };
}
