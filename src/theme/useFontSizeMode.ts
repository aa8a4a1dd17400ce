import { container, onGlobalDataClear } from '@client/base/container/storeContainer';
import { autorun, observable, runInAction } from 'mobx';
import { useCallback, useEffect, useSyncExternalStore } from 'react';
import { UserStore } from '@/core/session/UserStore';

export type FontSizeMode = 'normal' | 'big';

export const personSettingCode = 'big_font_goods';

const ENLARGEMENT = 1.5;

/** Whether the texts of goods cells and bill bars are drawn large, for code without hooks. */
export const fontSizeModeVar = observable({ value: 'normal' as FontSizeMode });

/** The size to draw in the current mode; an explicit size holds in either. */
export function fontSizeModeWrapper(size: number, explicit?: number): number {
  return explicit ?? (fontSizeModeVar.value === 'big' ? size * ENLARGEMENT : size);
}

/** Keeps the mode in step with the personal settings, which come with each session. */
function followSettings(): () => void {
  let stop = () => {};
  const follow = () => {
    stop();
    const userStore = container.resolve(UserStore);
    stop = autorun(() => {
      const mode = userStore.getItemByCodeSync(personSettingCode)?.value ? 'big' : 'normal';
      runInAction(() => {
        fontSizeModeVar.value = mode;
      });
    });
  };
  follow();
  const forget = onGlobalDataClear(follow);
  return () => {
    stop();
    forget();
  };
}

const subscribe = (listener: () => void) =>
  autorun(() => {
    void fontSizeModeVar.value;
    listener();
  });

/** The mode and its setter, which changes to the other mode when it is given none. */
export function useFontSizeMode(): [FontSizeMode, (mode?: FontSizeMode) => Promise<void>] {
  const mode = useSyncExternalStore(subscribe, () => fontSizeModeVar.value);
  useEffect(followSettings, []);

  const setMode = useCallback(async (next?: FontSizeMode) => {
    const chosen = next ?? (fontSizeModeVar.value === 'big' ? 'normal' : 'big');
    runInAction(() => {
      fontSizeModeVar.value = chosen;
    });
    await container.resolve(UserStore).setValueByCode(personSettingCode, chosen === 'big' ? 1 : 0);
  }, []);
  return [mode, setMode];
}
