import { toast } from '@client/base/dialogs/toast';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import { sameId } from '@client/base/util/sameId';
import type { NamedId } from '@client/contract/session';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { useEffect, useRef, useState } from 'react';

const ALL_ID = -1;

interface ChoiceOptions {
  storageKey: string;
  /** The title of the menu. */
  title: string;
  /** The name of the entry that filters nothing. */
  allName: string;
  load(): Promise<{ dataList?: NamedId[] }>;
}

/** A filter that is chosen from a server list in a bottom menu, and restored on the next visit. */
export function useRememberedChoice({ storageKey, title, allName, load }: ChoiceOptions) {
  const all = { id: ALL_ID, name: allName };
  const [current, setCurrent] = useState<NamedId>();
  const request = useRef<Promise<NamedId[]>>(undefined);

  function loadChoices(): Promise<NamedId[]> {
    request.current ??= load().then(
      ({ dataList = [] }) => [all, ...dataList.map(({ id, name }) => ({ id, name }))],
      (error) => {
        request.current = undefined;
        throw error;
      },
    );
    return request.current;
  }

  async function restored(): Promise<NamedId> {
    const stored = await loadStored(storageKey, recordOf<NamedId>());
    if (!stored || stored.id === ALL_ID) return all;
    // The storage belongs to the device, and another company may use the same id for something else.
    const choices = await loadChoices().catch(() => []);
    return choices.find(({ id, name }) => sameId(id, stored.id) && name === stored.name) ?? all;
  }

  useEffect(() => {
    restored().then((choice) => setCurrent((chosen) => chosen ?? choice));
  }, []);

  function showMenu(choices: NamedId[]) {
    showBottomModalMenus({ topTitle: title, options: choices.map(({ name }) => name) }, (index) => {
      setCurrent(choices[index]);
      localStorage.save({ key: storageKey, data: choices[index] }).catch(() => {});
    });
  }

  return {
    isRestored: current !== undefined,
    name: (current ?? all).name,
    /** Undefined while the filter is off. */
    id: current?.id === ALL_ID ? undefined : current?.id,
    choose: () => loadChoices().then(showMenu, (error: Error) => toast.show(error.message)),
  };
}
