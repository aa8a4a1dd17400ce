import { createContext, useContext } from 'react';

export interface FlowParams<BizParams extends object = Record<string, unknown>> {
  /** Parameters from the host app. */
  bizParams?: BizParams;
  onBack?: () => void;
}

export const FlowContext = createContext<FlowParams | undefined>(undefined);

/** The parameters of the enclosing flow; undefined outside a flow. */
export function useParams<BizParams extends object = Record<string, unknown>>() {
  return useContext(FlowContext) as FlowParams<BizParams> | undefined;
}
