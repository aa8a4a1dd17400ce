import { createContext } from 'react';

/** What the kit form tells its items; a form that says nothing gives 54, true and "hofizontal". */
export interface FormContextValue {
  formItemHeight?: number;
  bordered?: boolean;
  layout?: string;
}

export const FormContext = createContext<FormContextValue>({});
