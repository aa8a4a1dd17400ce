import { createContext, type PropsWithChildren, useContext, useEffect, useState } from 'react';
import { container, onGlobalDataClear } from '../container/storeContainer';
import { DeviceEventEmitter } from '../events/deviceEvents';
import { EventTypes } from '../events/EventTypes';
import { i18n, loadLocalLaunage } from './i18n';
import type { TextKey } from './packs/TextKey';
import type { TextParams } from './Translator';

export interface Localization {
  t(key: TextKey, params?: TextParams): string;
}

/** What a store receives for a constructor parameter marked with `@inject(LocalizationToken)`. */
export type LocalizationContextGetter = () => Localization;

export const LocalizationToken = 'LocalizationToken';
const LocalizationValueToken = 'LocalizationValueToken';

function register() {
  container.registerInstance<Localization>(LocalizationValueToken, { t: i18n.t });
  const getter: LocalizationContextGetter = () => container.resolve(LocalizationValueToken);
  container.registerInstance(LocalizationToken, getter);
}

const current = () => container.resolve<Localization>(LocalizationValueToken);

// Re-register right after each clear, so that a store created in the same tick can inject it.
register();
onGlobalDataClear(register);

export const LocalizationContext = createContext<Localization | undefined>(undefined);

/** Provides the texts, and renders its children once the user's language has loaded. */
export function LocalizationProvider({ children }: PropsWithChildren) {
  const [value, setValue] = useState(current);
  const [ready, setReady] = useState(() => i18n.locale in i18n.translations);

  useEffect(() => onGlobalDataClear(() => setValue(current())), []);
  useEffect(() => {
    // A new context value re-renders the open screens in the new language.
    const changes = DeviceEventEmitter.addListener(EventTypes.ChangeTypeLanguage, () =>
      setValue({ t: i18n.t }),
    );
    return () => changes.remove();
  }, []);
  useEffect(() => {
    loadLocalLaunage()
      .catch((error) => kwlog(`语言包加载失败: ${error}`))
      .finally(() => setReady(true));
  }, []);

  return <LocalizationContext value={value}>{ready && children}</LocalizationContext>;
}

/** The translation function for components. Must be used inside the provider. */
export function useTranslation(): Localization {
  return useContext(LocalizationContext) as Localization;
}
