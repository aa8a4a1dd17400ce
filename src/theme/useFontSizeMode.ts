import { container, onGlobalDataClear } from '@client/base/container/storeContainer';
import { autorun, observable, runInAction } from 'mobx';
import { useCallback, useEffect, useSyncExternalStore } from 'react';
import { UserStore } from '@/core/session/UserStore';

export type FontSizeMode = 'normal' | 'big';

export const personSettingCode = 'big_font_goods';

const ENLARGEMENT = 1.5;

/** Whether goods cells and bill bars use large text. For code that cannot use hooks. */
export const fontSizeModeVar = observable({ value: 'normal' as FontSizeMode });

/** The font size for the current mode. `explicit` overrides it in both modes. */
export function fontSizeModeWrapper(size: number, explicit?: number): number {
  return explicit ?? (fontSizeModeVar.value === 'big' ? size * ENLARGEMENT : size);
}

/** Keeps the mode in sync with each session's personal settings. */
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

/** The mode and its setter. Without an argument the setter toggles the mode. */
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
