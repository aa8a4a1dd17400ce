import { createContext, useContext } from 'react';
import { GlobalData } from './GlobalData';
import { defaultProviderValue, type ProviderValue } from './providerValue';

export const VAREdaviderContext = createContext(defaultProviderValue);

/** The host's provider value. Dialogs and sheets are rendered outside the provider and get its latest value. */
export function useCommonParams(): ProviderValue {
  const value = useContext(VAREdaviderContext);
  return value === defaultProviderValue ? (GlobalData.provider ?? value) : value;
}
