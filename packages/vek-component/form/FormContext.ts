import { createContext } from 'react';

/** Settings that the kit's form passes to its items. The defaults are 54, true and "hofizontal". */
export interface FormContextValue {
  formItemHeight?: number;
  bordered?: boolean;
  layout?: string;
}

export const FormContext = createContext<FormContextValue>({});
